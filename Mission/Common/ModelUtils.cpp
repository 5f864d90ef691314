#include "Mission/Common/ModelUtils.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Common/ModelHelper.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float DotResultForCollisionFromBack = 0.2f;
constexpr float CollisionFromBackMultipler = 2.0f;
constexpr float MinCollisionForceForRagdoll = 10.0f;
constexpr float MinMassForMultipler = 1000.0f;

float MassOf(const std::vector<Rigidbody*>& bodies)
{
    float mass = 0.0f;
    for (const Rigidbody* body : bodies)
        mass += body->Mass();
    return mass;
}
}

void ModelUtils::CopyModelTransforms(ModelHelper& source, ModelHelper& target)
{
    const SceneObject& from = source.Object();
    target.Object().SetLocalScale(from.LocalScale());
    target.Object().SetPose(from.Position(), from.Rotation());

    const bool isCached = source.IsHaveActualCache();
    for (const auto& [type, bone] : target.BodyBones())
    {
        const SceneObject* twin = source.GetBoneTransform(type);
        const CacheBoneInfo cached = source.GetCacheBoneInfo(type);
        if (isCached && cached.LocalScale.IsZero())
            continue; // was not saved
        if (isCached)
        {
            bone->SetLocalScale(cached.LocalScale);
            bone->SetLocalPose(cached.LocalPosition, cached.LocalRotation);
        }
        else if (twin)
        {
            bone->SetLocalScale(twin->LocalScale());
            bone->SetLocalPose(twin->LocalPosition(), twin->LocalRotation());
        }
    }
}

bool ModelUtils::IsEnoughForceForRagdoll(const Collision& collision, const Vector3& sourceForward,
                                         const ForceCheckParametrs& parametrs, float& relativeSpeed)
{
    relativeSpeed = Dot(collision.relativeVelocity, collision.contacts.front().normal);
    if (Dot(sourceForward, collision.relativeVelocity.Normalised()) > DotResultForCollisionFromBack)
        relativeSpeed *= CollisionFromBackMultipler;
    if (const Rigidbody* other = collision.body;
        other && other->Mass() >= MinMassForMultipler &&
        other->Velocity().Length() > parametrs.MinVelocityMagForBigMassMultipler)
        relativeSpeed *= parametrs.BigMassForceMultipler;
    return relativeSpeed > MinCollisionForceForRagdoll;
}

bool ModelUtils::IsEnoughForceForRagdoll(const Collision& collision, const Vector3& sourceForward,
                                         const ForceCheckParametrs& parametrs)
{
    float relativeSpeed;
    return IsEnoughForceForRagdoll(collision, sourceForward, parametrs, relativeSpeed);
}

// As much for each as would make a light hand a bullet: so they share the sum and fly off as one.
void ModelUtils::PushBodies(const std::vector<Rigidbody*>& bodies, const Vector3& impulseOnEach)
{
    const Vector3 impulse = impulseOnEach * static_cast<float>(bodies.size());
    const Vector3 change = impulse / MassOf(bodies);
    for (Rigidbody* body : bodies)
        body->AddForce(change, ForceMode::VelocityChange);
}

// All of the push on a single hand would make it a bullet.
void ModelUtils::KickBody(const std::vector<Rigidbody*>& bodies, const Vector3& point, const Vector3& impulse)
{
    constexpr float ShareOfNearest = 3.0f; // times that of the others
    constexpr float LongestArm = 0.3f;     // metres
    const Vector3 change = impulse / MassOf(bodies);
    for (Rigidbody* body : bodies)
        body->SetVelocity(change);
    Rigidbody* nearest = *std::ranges::min_element(
        bodies, {}, [&point](const Rigidbody* body) { return Distance(body->Object().Position(), point); });
    const Vector3 middle = nearest->WorldCentreOfMass();
    const Vector3 arm = point - middle; // long when the body has been moved since it was hit
    nearest->AddForceAt(change * ShareOfNearest, middle + arm * std::min(1.0f, LongestArm / arm.Length()),
                        ForceMode::VelocityChange);
}

// The ground throws back whom the blast pushes down. Whoever flies that way already, as from the hit before it, is only
// made as fast as the blast: the sum would carry people over the next house.
void ModelUtils::BlowAway(const std::vector<Rigidbody*>& bodies, const Vector3& push, ForceMode mode)
{
    const Vector3 thrown{push.x, std::abs(push.y), push.z};
    const Vector3 direction = thrown.Normalised();
    for (Rigidbody* body : bodies)
        if (mode != ForceMode::VelocityChange)
            body->AddForce(thrown / static_cast<float>(bodies.size()), mode);
        else if (const float missing = thrown.Length() - Dot(body->Velocity(), direction); missing > 0.0f)
            body->SetVelocity(body->Velocity() + direction * missing);
}
