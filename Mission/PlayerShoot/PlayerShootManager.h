#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/KineticGrab.h"
#include "Mission/PlayerShoot/PlayerShots.h"

#include <array>
#include <optional>
#include <vector>

class IBattlefieldManager;
class ICameraManager;
class ICurrentActorProcessor;
class IDefaultUIController;
class IInputManager;
class IPoliceManager;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class IWaterManager;

// Fires the weapon in the player's hand, or those of the vehicle. Slot 0 follows the input Shoot, slot 1 Fire2.
class PlayerShootManager final : public Component,
                                 public EventOwner<IPlayerShootManager>,
                                 public IShootParametrs,
                                 public IPostResolved
{
public:
    using PostResolveDependency = Types<IInputManager, IInventoryManager, IPlayerManager>;

    void PostResolved() override;

    // Also between two shots.
    bool IsShooting() const override { return weaponSlots[0] && (weaponSlots[0]->needShoot || shotInputs[0]); }
    void SetBoundAngels(float xMaxAngle, float yMaxAngle) override { shots.rays->maxAngles = {xMaxAngle, yMaxAngle}; }
    void SetBoundVolume(const Bounds& innerShooterBounds) override { shots.rays->bounds = innerShooterBounds; }
    void ResetBoundVolume() override { shots.rays->bounds.reset(); }
    void SetAimShoot(bool stat) override { shots.isAimed = stat; }
    void EquipSlotWeapon(const IWeapon* newSlotWeapon, const std::vector<SceneObject*>& muzzles,
                         int slotNumber) override;
    void UnequipAllVehicleSlotWeapon() override;
    void Shoot(WeaponStuff& stuffForShoot) override;
    ShotResult MakePreshot(const Vector3& fromPosition, const Vector3& toDirection, bool useRaycastOffset) override
    {
        return shots.rays->MakePreshot(fromPosition, toDirection, useRaycastOffset);
    }

    const std::string& GetEnvironmentEffect(DamageType damageType) const override
    {
        return shots.GetEnvironmentEffect(damageType);
    }
    LayerMask GetShootLayerMask() const override { return shots.GetLayerMask(); }

    void Frame() override;
    void PhysicsStep() override;

    void Describe(Fields& fields) override;

private:
    static constexpr int WeaponSlotsCount = 2;

    // What is held in hand
    void OnWeaponChanged(const InventoryEventParametrs& parametrs);
    void TakeWeapon(const IWeapon* weapon);
    void OnWeaponModelChanged(const PlayerEventParametrs& parametrs);
    void OnPresenterChanged(const PlayerEventParametrs&) { TakeMuzzle(); }
    void TakeMuzzle();
    void SetHandMuzzle(SceneObject* muzzle);

    // Input
    void OnShootInput(float value) { OnInput(0, value); }
    void OnFire2Input(float value) { OnInput(1, value); }
    void OnInput(int slot, float value);

    // Each physics step
    void ProcessShooting();
    void ProcessSlot(int slot);
    bool CanFire(const IRangeWeapon& weapon) const;
    bool IsCoolingDown(const WeaponStuff& stuff) const;
    void EndLoops();
    void MakeShot(WeaponStuff& stuff, bool& inputChanged);
    void MakeCriminal(float alarmRange, size_t muzzles);

    Inject<IInputManager> inputManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<ISoundManager> soundManager;
    Inject<ICurrentActorProcessor> actorProcessor;
    Inject<ICameraManager> cameraManager;
    Inject<IPlayerManager> playerManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IPoliceManager> policeManager;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IWaterManager> waterManager;
    Inject<IStatusEffectManager> statusEffectManager;

    PlayerShots shots{eventController};
    std::optional<KineticGrab> kineticGrab;

    WeaponStuff handWeapon{.isInHand = true};
    std::array<WeaponStuff, WeaponSlotsCount> vehicleWeapons;
    std::array<WeaponStuff*, WeaponSlotsCount> weaponSlots{}; // none: nothing to fire
    std::array<bool, WeaponSlotsCount> shotInputs{};
    std::array<bool, WeaponSlotsCount> shotInputsChanged{};
    float lastScatterValue = 0.0f;
};
