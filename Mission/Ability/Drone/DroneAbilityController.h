#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/Ability/BaseAbility.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/PlayerShoot/ShotCoolDown.h"

class DroneAbilityParametrs;
class DronePresenter;
class ICameraManager;
class IInputManager;
class IInventoryManager;
class INPCShootManager;
class IPlayerManager;
class IPoolManager;
class IRangeWeapon;

// A small drone that flies along with the player and shoots when he does, at what he aims at.
class DroneAbilityController final : public BaseAbility
{
public:
    void Init(BinderoContext& context, const BaseAbilityParametrs* abilityParametrs) override;
    void ProcessUpdate() override;
    void ProcessFixedUpdate() override;
    void OnTeleport(const Vector3& position) override;

protected:
    void Activated() override;
    void Deactivated() override;

private:
    void ProcessShootInput(float value) { run.shootInput = value > 0.0f; }

    void Appear();
    void ChangePosition();
    void MoveAround();
    bool IsPlayerArmed() const;
    void Shoot();
    Vector3 ShootDirection(const Vector3& muzzle) const;

    IPoolManager* poolManager = nullptr;
    IPlayerManager* playerManager = nullptr;
    INPCShootManager* npcShootManager = nullptr;
    ICameraManager* cameraManager = nullptr;
    IInputManager* inputManager = nullptr;
    IInventoryManager* inventoryManager = nullptr;
    const DroneAbilityParametrs* parametrs = nullptr;
    const IRangeWeapon* weapon = nullptr; // without one it never fires
    LayerMask shootLayerMask;

    Ref<DronePresenter> dronePresenter; // while the ability is available

    struct Run
    {
        NPCWeaponConfig weaponConfig;
        Vector3 followOffset;             // from the player, as he is turned
        float appearanceTimer = 0.0f;     // seconds since the ability is available
        float changePositionTimer = 0.0f; // seconds left, as the next two
        float flipTimer = 0.0f;
        float shootStateTimer = 0.0f;
        bool shooting = false;
        bool shootInput = false;
    } run;
};
