#include "Mission/Actor/SwimmingActor/WaterExitPointFinder.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"

namespace
{
// In metres
constexpr float MaxHeightOverWaterExit = 1.0f;
constexpr float WaterExitForwardOffset = 0.5f;
constexpr float WaterExitGroundCastRadius = 0.25f;
constexpr float WaterExitCorrectionOffset = 0.2f;
constexpr float WaterExitCastHeight = 1.5f;
constexpr float WaterExitCorrectionOffsetStandCapsule = 0.3f;
}

bool WaterExitPointFinder::CheckExitOverWater(float waterHeight, Vector3& exitPoint) const
{
    const Vector3 forward = humanTransform->Forward();
    Vector3 surface = humanTransform->Position();
    surface.y = waterHeight;
    const Vector3 above = surface + Vector3::Up * MaxHeightOverWaterExit;
    const Vector3 ahead = above + forward * WaterExitForwardOffset + Vector3::Up * WaterExitGroundCastRadius;

    const auto cast = [this](const Vector3& from, const Vector3& direction, float length, RaycastHit& hit)
    {
        return Physics::Sweep(QueryShape::Sphere(from, WaterExitGroundCastRadius), direction, length, hit, mask,
                              Triggers::Ignored);
    };
    RaycastHit hit;
    if (cast(surface, Vector3::Up, MaxHeightOverWaterExit, hit) || cast(above, forward, WaterExitForwardOffset, hit) ||
        !cast(ahead, -Vector3::Up, MaxHeightOverWaterExit, hit))
        return false;

    const Vector3 place = hit.point + forward * WaterExitCorrectionOffset;
    if (Physics::IsTouching(QueryShape::Capsule(place + Vector3::Up * WaterExitCorrectionOffsetStandCapsule,
                                                place + Vector3::Up * WaterExitCastHeight, WaterExitGroundCastRadius),
                            mask, Triggers::Ignored))
        return false;
    exitPoint = place;
    return true;
}
