#include "Mission/Ability/ImpactLanding/ImpactGround.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

namespace
{
constexpr float LongestWayToImpact = 5.0f; // metres, as the next four
constexpr float ImpactStartHeight = 0.1f;
constexpr float ImpactBodyRadius = 0.25f;    // a little slimmer than he is, who may fall along a wall
constexpr float ImpactFreeRadius = 0.3f;     // lets him pass
constexpr float ImpactEdgeTolerance = 0.05f; // flat ground, too, is found a little beside his middle

bool FindImpactGround(const Vector3& start, LayerMask groundLayers, RaycastHit& ground)
{
    return Physics::Sweep(QueryShape::Sphere(start, ImpactBodyRadius), -Vector3::Up, LongestWayToImpact, ground,
                          groundLayers) &&
           !ground.collider->IsTrigger();
}

Vector3 ImpactStart(const Vector3& feet)
{
    return feet + Vector3::Up * (ImpactStartHeight + ImpactBodyRadius);
}
}

std::optional<float> DistanceToImpact(const Vector3& feet, LayerMask groundLayers)
{
    RaycastHit ground;
    if (!FindImpactGround(ImpactStart(feet), groundLayers, ground))
        return std::nullopt;
    return ground.distance;
}

std::optional<float> DistanceToImpactEnd(const Vector3& feet, LayerMask groundLayers)
{
    RaycastHit ground;
    const Vector3 start = ImpactStart(feet);
    if (!FindImpactGround(start, groundLayers, ground))
        return std::nullopt;
    const Vector3 edge = (ground.point - start).Flat();
    const Vector3 besideEdge = start + edge - edge.Normalised() * ImpactFreeRadius;
    if (edge.Length() > ImpactEdgeTolerance && !FindImpactGround(besideEdge, groundLayers, ground))
        return std::nullopt;
    return ground.distance;
}
