#include "Mission/Ability/ImpactLanding/ImpactGround.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

namespace
{
constexpr float LongestWayToImpact = 5.0f; // metres, as the next two
constexpr float ImpactStartHeight = 0.1f;
constexpr float ImpactBodyRadius = 0.25f; // a little slimmer than he is, who may fall along a wall
}

std::optional<float> DistanceToImpact(const Vector3& feet, LayerMask groundLayers)
{
    RaycastHit ground;
    const Vector3 start = feet + Vector3::Up * (ImpactStartHeight + ImpactBodyRadius);
    if (!Physics::Sweep(QueryShape::Sphere(start, ImpactBodyRadius), -Vector3::Up, LongestWayToImpact, ground,
                        groundLayers) ||
        ground.collider->IsTrigger())
        return std::nullopt;
    return ground.distance;
}
