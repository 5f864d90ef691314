#include "Mission/NPC/GroundUnderfoot.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

namespace
{
constexpr float RayStart = 0.1f; // metres above the feet
constexpr float RayLength = 0.5f;
}

bool FindGroundUnderfoot(const Vector3& feet, LayerMask groundLayers, RaycastHit& ground)
{
    return Physics::Raycast(feet + Vector3::Up * RayStart, -Vector3::Up, RayLength, ground, groundLayers) &&
           !ground.collider->IsTrigger();
}
