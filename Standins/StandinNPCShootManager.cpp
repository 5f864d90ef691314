/*
 * Keeps NPCs from firing: permission is refused for every weapon, and the two methods that would
 * fire do nothing.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"

// Nobody but the player may shoot.
class StandinNPCShootManager final : public Component, public INPCShootManager
{
public:
    bool IsAvailableToShoot(NPCWeaponConfig&) override { return false; }
    // Counts every target as seen, whatever stands between, so a refusal to shoot never comes from
    // sight.
    bool TargetInVision(const Vector3&, SceneObject&, const Vector3&) override { return true; }
    void NPCShoot(int, NPCWeaponConfig&, SceneObject&, const Vector3&, const Vector3&) override {}
    void ShootProjectile(int, NPCWeaponConfig&, SceneObject&, const Vector3&, const Vector3&, const Vector3&) override
    {
    }
};
static const ComponentClass<StandinNPCShootManager> componentClass{"NPCShootManager", Singleton};
