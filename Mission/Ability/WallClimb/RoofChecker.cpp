#include "Mission/Ability/WallClimb/RoofChecker.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"

// In metres
namespace
{
constexpr float MaxHeightOverRoofExit = 1.0f;
constexpr float RoofForwardOffset = 0.75f;
constexpr float RoofGroundCastRadius = 0.25f;
constexpr float RoofCorrectionOffset = 0.2f;
constexpr float RoofExitCastHeight = 1.5f;
constexpr float RoofCorrectionOffsetStandCapsule = 0.3f;
}

void RoofChecker::Init(SceneObject& transform, LayerMask layers)
{
    humanTransform = &transform;
    mask = layers;
}

bool RoofChecker::IsHit(const Vector3& from, const Vector3& direction, float length) const
{
    RaycastHit hit;
    return Physics::Sweep(QueryShape::Sphere(from, RoofGroundCastRadius), direction, length, hit, mask,
                          Triggers::Ignored);
}

bool RoofChecker::CheckExitOnRoof(ExitPoints& exitPoints) const
{
    const Vector3 start = humanTransform->Position();
    const Vector3 forward = humanTransform->Forward();

    Vector3 edge = start + Vector3::Up;
    if (IsHit(edge, forward, 1.0f))
        edge += Vector3::Up;
    if (IsHit(start, Vector3::Up, MaxHeightOverRoofExit) || IsHit(edge, forward, RoofForwardOffset))
        return false;

    RaycastHit roof;
    const Vector3 above = edge + forward * RoofForwardOffset + Vector3::Up * RoofGroundCastRadius;
    if (!Physics::Sweep(QueryShape::Sphere(above, RoofGroundCastRadius), -Vector3::Up, 1.0f, roof, mask,
                        Triggers::Ignored))
        return false;

    const Vector3 place = roof.point + forward * RoofCorrectionOffset;
    exitPoints = {edge, place};
    return !Physics::IsTouching(QueryShape::Capsule(place + Vector3::Up * RoofCorrectionOffsetStandCapsule,
                                                    place + Vector3::Up * RoofExitCastHeight, RoofGroundCastRadius),
                                mask, Triggers::Ignored);
}
