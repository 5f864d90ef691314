#include "Mission/Common/BaseRagdollController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/RoomToStand.h"

#include <fmt/format.h>

namespace
{
constexpr HumanBone BonesForCheckVelocity[] = {HumanBone::Chest, HumanBone::Hips, HumanBone::LeftUpperLeg,
                                               HumanBone::RightUpperLeg};
constexpr float MinVelocityForStandUp = 0.1f;
constexpr float MaxVelocityForStandUp = 4.0f; // after so many seconds:
constexpr double MaxTimeToRest = 4.0;
constexpr double MinTimeInRagdollState = 1.0;
constexpr double StayTime = 5.0;
constexpr float StayRadius = 2.5f; // metres: he may swing
constexpr double StandUpTransitionTime = 0.1;
constexpr double BlendTime = 0.5;
constexpr float NormalizedTimeForStandUp = 0.2f;
constexpr float UsualHipsHeight = 0.5f; // metres above the root, between lying and standing
constexpr float MaxHipsDistance = 0.8f; // from there
constexpr float GroundCheckRayLength = 1.5f;
constexpr float RayCastLength = 5.0f;
constexpr float BoxCastLength = 2.0f;
constexpr Vector3 BoxCastSize{0.2f, 0.1f, 0.1f}; // half

constexpr int standUpHash = AnimatorHash("StandUp");
constexpr int standUpFromChestHash = AnimatorHash("StandUpFromChest");
constexpr int ragdollResetHash = AnimatorHash("Reset");
constexpr int idleTagHash = AnimatorHash("IdleTag");
}

BaseRagdollController::BaseRagdollController(Animator& animator, SceneObject& rootTransform, ModelHelper& helper,
                                             LayerMask layerMask)
    : controlledAnimator(animator), rootTransform(rootTransform), layerMask(layerMask), knockdownTime(Time::Now())
{
    for (const BodyBone& bone : helper.BodyBones())
        bodyParts.push_back({bone, {}, {}});
    for (const HumanBone bone : BonesForCheckVelocity)
    {
        const SceneObject* object = helper.GetBoneTransform(bone);
        Rigidbody* body = object ? object->Get<Rigidbody>() : nullptr;
        if (!body)
            throw std::runtime_error(fmt::format("Not found rigidbody on ragdoll bone '{}'.", ToText(bone)));
        rBodiesForCheckVelocity.push_back(body);
    }
    controlledAnimator.SetEnabled(false);
}

SceneObject& BaseRagdollController::GetBoneTransform(HumanBone type) const
{
    for (const BodyPart& part : bodyParts)
        if (part.Bone.BoneType == type)
            return *part.Bone.Transform;
    throw std::runtime_error(fmt::format("Can't found bone transform with type {}.", ToText(type)));
}

Vector3 BaseRagdollController::Between(HumanBone first, HumanBone second) const
{
    return (GetBoneTransform(first).Position() + GetBoneTransform(second).Position()) * 0.5f;
}

void BaseRagdollController::ProcessFixedUpdate()
{
    if (!GetStandUpState())
        MoveRootAlong();
}

// The bones leave the root behind, but others take its place for that of the body.
void BaseRagdollController::MoveRootAlong()
{
    SceneObject& hips = GetBoneTransform(HumanBone::Hips);
    const Vector3 place = hips.Position();
    if (Distance(place, rootTransform.Position() + Vector3::Up * UsualHipsHeight) < MaxHipsDistance)
        return;
    rootTransform.SetPosition(place);
    hips.SetPosition(place);
}

void BaseRagdollController::ProcessUpdate()
{
    const bool stays = stay.Lasts(GetBoneTransform(HumanBone::Hips).Position(), StayRadius, StayTime);
    if (currentState == RagdollState::Ragdoll && Time::Now() - knockdownTime >= MinTimeInRagdollState &&
        AdditionalStandUpCondition())
        TryToStandUp(stays);

    const AnimatorState state = controlledAnimator.CurrentState();
    if (currentState == RagdollState::Anim && state.tagHash == idleTagHash &&
        state.normalisedTime > NormalizedTimeForStandUp)
    {
        controlledAnimator.SetEnabled(false);
        EndStandUp();
    }
}

// From the ground the body rises once it is at rest and has room. Where there is no ground it rises only after it has
// stayed for long: then it hangs by a limb, which may shake, from something that is no lack of room.
void BaseRagdollController::TryToStandUp(bool stays)
{
    if (!stays && !IsAtRest())
        return;
    const bool hangs = !LiesOnSomething();
    if (hangs && !stays)
        return;
    if (hangs || IsFreeAbove())
        return SetStandUpState(true);
    knockdownTime = Time::Now();
    OnFailWakeupAttempt();
}

bool BaseRagdollController::IsAtRest() const
{
    // Limbs that got tangled up may tremble for ever.
    const float restingSpeed =
        Time::Now() - knockdownTime < MaxTimeToRest ? MinVelocityForStandUp : MaxVelocityForStandUp;
    return std::ranges::all_of(rBodiesForCheckVelocity,
                               [=](const Rigidbody* body) { return body->Velocity().Length() <= restingSpeed; });
}

bool BaseRagdollController::LiesOnSomething() const
{
    const SceneObject& hips = GetBoneTransform(HumanBone::Hips);
    RaycastHit hits[5];
    const int count = Physics::RaycastAll(hips.Position(), -Vector3::Up, GroundCheckRayLength, hits,
                                          Physics::LayersTouchedBy(hips.Layer()), Triggers::Ignored);
    return std::any_of(hits, hits + count, [this](const RaycastHit& hit) { return !IsOwn(hit.collider->Object()); });
}

bool BaseRagdollController::IsFreeAbove() const
{
    const SceneObject& hips = GetBoneTransform(HumanBone::Hips);
    const QueryShape box = QueryShape::Box(hips.Position() + Vector3::Up * 0.2f, BoxCastSize, hips.Rotation());
    RaycastHit hits[15];
    const int count = Physics::SweepAll(box, Vector3::Up, BoxCastLength, hits, Physics::LayersTouchedBy(hips.Layer()),
                                        Triggers::Ignored);
    return std::all_of(hits, hits + count, [this](const RaycastHit& hit) { return IsOwn(hit.collider->Object()); });
}

void BaseRagdollController::SetStandUpState(bool standUp)
{
    if (standUp == GetStandUpState())
        return;
    if (!standUp)
    {
        controlledAnimator.SetTrigger(ragdollResetHash);
        controlledAnimator.SetEnabled(false);
        currentState = RagdollState::Ragdoll;
        knockdownTime = Time::Now();
        return;
    }

    standUpStartTime = Time::Now();
    currentState = RagdollState::BlendToAnim;
    for (BodyPart& part : bodyParts)
    {
        part.StoredPosition = part.Bone.Transform->Position();
        part.StoredRotation = part.Bone.Transform->Rotation();
    }
    rdFeetPosition = Between(HumanBone::LeftToes, HumanBone::RightToes);
    rdHeadPosition = GetBoneTransform(HumanBone::Head).Position();

    controlledAnimator.SetEnabled(true);
    standUpFromChest = GetBoneTransform(HumanBone::Hips).Forward().y <= 0.0f;
    controlledAnimator.SetBool(standUpFromChestHash, standUpFromChest);
    controlledAnimator.SetTrigger(standUpHash);
}

void BaseRagdollController::ProcessLateUpdate()
{
    if (currentState != RagdollState::BlendToAnim)
        return;
    const double time = Time::Now() - standUpStartTime;
    if (time <= StandUpTransitionTime)
        PutRootUnderBody();

    const float lyingShare = Clamp01(static_cast<float>(1.0 - (time - StandUpTransitionTime) / BlendTime));
    BlendPose(lyingShare);
    if (!NearlyEqual(lyingShare, 0.0f))
        return;
    controlledAnimator.ResetTrigger(standUpHash);
    currentState = RagdollState::Anim;
}

// So that the animated feet are where the body's feet lie, and the head to the same side of them.
void BaseRagdollController::PutRootUnderBody()
{
    // It may have turned over with the body: who rises is upright.
    rootTransform.SetRotation(Quaternion::Euler(0.0f, rootTransform.EulerAngles().y, 0.0f));
    Vector3 position = rootTransform.Position() + rdFeetPosition - Between(HumanBone::LeftToes, HumanBone::RightToes);
    const float top = std::max(position.y, rdHeadPosition.y) + 1.0f; // the feet may have sunk into the ground
    RaycastHit hit;
    if (Physics::Raycast({position.x, top, position.z}, -Vector3::Up, RayCastLength, hit, layerMask))
        position = hit.point;
    if (!HasRoomToStand(position, layerMask)) // the feet may lie in a wall or across a rail, which would hold him
        position = FindRoomToStand((rdFeetPosition + rdHeadPosition) * 0.5f, layerMask).value_or(position);
    rootTransform.SetPosition(position + Vector3::Up * GetUpOffset());

    const Vector3 animated =
        GetBoneTransform(HumanBone::Head).Position() - Between(HumanBone::LeftFoot, HumanBone::RightFoot);
    const Vector3 lying = rdHeadPosition - rdFeetPosition;
    const float turn = SignedAngle(animated.Flat(), lying.Flat(), Vector3::Up);
    rootTransform.SetRotation(rootTransform.Rotation() * Quaternion::Euler(0.0f, turn, 0.0f));
}

void BaseRagdollController::BlendPose(float lyingShare)
{
    for (const BodyPart& part : bodyParts)
    {
        SceneObject& bone = *part.Bone.Transform;
        if (part.Bone.BoneType == HumanBone::Hips)
            bone.SetPosition(Lerp(bone.Position(), part.StoredPosition, lyingShare));
        bone.SetRotation(Slerp(bone.Rotation(), part.StoredRotation, lyingShare));
    }
}
