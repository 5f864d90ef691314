#include "Mission/NPC/GroundUnderfoot.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsMaterial.h"

namespace
{
constexpr float GroundRayStart = 0.1f; // metres above the feet
constexpr float GroundProbeLength = 0.5f;
}

bool FindGroundUnderfoot(const Vector3& feet, LayerMask groundLayers, RaycastHit& ground)
{
    return Physics::Raycast(feet + Vector3::Up * GroundRayStart, -Vector3::Up, GroundProbeLength, ground,
                            groundLayers) &&
           !ground.collider->IsTrigger();
}

std::string_view FootstepSound(const PhysicsMaterial* ground)
{
    return ground && !ground->footsteps.empty() ? std::string_view(ground->footsteps) : "Move/Human";
}
