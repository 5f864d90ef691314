#include "Mission/Ability/WallClimb/RoofChecker.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"

// In metres
namespace
{
constexpr float MaxHeightOverRoofExit = 1.0f;
constexpr float ForwardOffset = 0.75f;
constexpr float GroundCastRadius = 0.25f;
constexpr float CorrectionExitOffset = 0.2f;
constexpr float CheckExitCastHeight = 1.5f;
constexpr float CorrectionOffsetStandCapsule = 0.3f;
}

void RoofChecker::Init(SceneObject& transform, LayerMask layers)
{
    humanTransform = &transform;
    mask = layers;
}

bool RoofChecker::IsHit(const Vector3& from, const Vector3& direction, float length) const
{
    RaycastHit hit;
    return Physics::Sweep(QueryShape::Sphere(from, GroundCastRadius), direction, length, hit, mask, Triggers::Ignored);
}

bool RoofChecker::CheckExitOnRoof(ExitPoints& exitPoints) const
{
    const Vector3 start = humanTransform->Position();
    const Vector3 forward = humanTransform->Forward();

    Vector3 edge = start + Vector3::Up;
    if (IsHit(edge, forward, 1.0f))
        edge += Vector3::Up;
    if (IsHit(start, Vector3::Up, MaxHeightOverRoofExit) || IsHit(edge, forward, ForwardOffset))
        return false;

    RaycastHit roof;
    const Vector3 above = edge + forward * ForwardOffset + Vector3::Up * GroundCastRadius;
    if (!Physics::Sweep(QueryShape::Sphere(above, GroundCastRadius), -Vector3::Up, 1.0f, roof, mask, Triggers::Ignored))
        return false;

    const Vector3 place = roof.point + forward * CorrectionExitOffset;
    exitPoints = {edge, place};
    return !Physics::IsTouching(QueryShape::Capsule(place + Vector3::Up * CorrectionOffsetStandCapsule,
                                                    place + Vector3::Up * CheckExitCastHeight, GroundCastRadius),
                                mask, Triggers::Ignored);
}
