#pragma once

#include "Bindero/Core/IBean.h"
#include "Mission/NPC/NPCWeaponConfig.h"

class SceneObject;

// Fires for everybody but the player.
class INPCShootManager : public virtual IBean
{
public:
    // Also begins to reload, or ends it.
    virtual bool IsAvailableToShoot(NPCWeaponConfig& weaponConfig) = 0;

    // Those who shoot at the same target take turns.
    virtual bool IsTurnOf(int id, const SceneObject& target) = 0;

    virtual bool TargetInVision(const Vector3& shootPosition, SceneObject& target, const Vector3& targetOffset) = 0;

    virtual void NPCShoot(int id, NPCWeaponConfig& weaponConfig, SceneObject& muzzleTransform,
                          const Vector3& shootPosition, const Vector3& shootDirection) = 0;

    // targetDeltaPosition: how far the target moves in a frame.
    virtual void ShootProjectile(int id, NPCWeaponConfig& weaponConfig, SceneObject& muzzleTransform,
                                 const Vector3& shootPosition, const Vector3& targetPosition,
                                 const Vector3& targetDeltaPosition) = 0;
};
