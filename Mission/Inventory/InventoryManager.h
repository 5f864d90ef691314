#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Inventory/Consumables.h"
#include "Mission/Inventory/HeldAmmo.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Inventory/ResultingWeapon.h"

#include <array>
#include <limits>
#include <memory>

class ICurrentActorProcessor;
class IDatabaseManager;
class IGameStatisticsManager;
class IInputManager;
class IPlayerShootManager;
class IPreferenceManager;
class IStatsManager;
class IStorageManager;
class RangeWeaponInfo;
struct PlayerActorEventParametrs;
struct StatsRecalculateEventParametrs;
struct StorageEventParametrs;

// What the player carries: weapons with their ammunition, and consumables. What is equipped is the business of the
// slots manager, and all counts lie in the storage.
class InventoryManager final : public Component, public EventOwner<IInventoryManager>, public IPostResolved
{
public:
    using PostResolveDependency =
        Types<IInputManager, IStorageManager, ICanvasManager, IPreferenceManager, IGameStatisticsManager>;

    void PostResolved() override;

    bool IsAvailableToShoot() override;
    const IWeapon* GetCurrentWeapon() const override { return calculatedWeapon.get(); }
    const WeaponInfo* GetCurrentWeaponInfo() const override { return currentWeapon; }
    void DecreaseAmmo() override;
    bool CanChangeWeapon() const override { return canChangeWeapon; }
    // Begun with one weapon, it goes on with the next one that can be loaded.
    bool WeaponIsReloading() const override { return ammo.IsUsed() && reloadStopTime > 0.0; }

    void ReplaceWeapon(int weaponIndex) override;
    void SwitchWeapon(bool toRight) override;
    void PutAwayEmptyGun() override;
    const WeaponInfo* GetEmptyGun() const override;

    int GetTotalAmmo() const override { return ammo.isInfinite ? HeldAmmo::InfinityCount : ammo.Carried(); }
    int GetLoadedAmmo() const override { return ammo.isInfinite ? HeldAmmo::InfinityCount : ammo.Loaded(); }

    std::vector<const WeaponInfo*> GetEquippedWeapons() const override;
    const WeaponInfo* GetEquippedWeapon() const override;
    bool GetWeaponAmmo(int index, PlayerWeaponAmmo& ammo) const override;

    void UnequipQuestWeapon() override;
    void EquipQuestWeapon(std::string_view nameWeapon) override;
    void EquipVehicleWeapon(std::string_view nameWeapon, const std::vector<SceneObject*>& muzzles,
                            int slotNumber) override;
    void UnequipVehicleWeapon() override;

    void ToggleInfinityAmmo(bool status) override { SetInfinityAmmo(status); }
    void SetInfinityAmmo(bool hasInfinityAmmo) override;
    void UseExtraUsable(std::string_view usableId) override { consumables.UseExtra(usableId); }
    void StartReloading() override;

    void Frame() override;
    void PhysicsStep() override { favoriteGunUpdateProc.ProceedOnFixedUpdate(); }

    void Describe(Fields& fields) override;

private:
    // What is equipped
    void InitEquippedStuff();
    void FindEquippedWeapons();
    void SynchroniseClips() const;
    void SelectEquippedWeapon();
    void SelectWeapon(const WeaponInfo& weapon);
    // After each change of equipment, which may improve the weapons too.
    void OnStatsRecalculated(const StatsRecalculateEventParametrs&) { InitEquippedStuff(); }
    void OnWeaponEquipped(const WeaponEquipmentEventParametrs& parametrs);
    void OnModsChanged(const ModsEventParametrs& parametrs);

    // Ammunition of the weapon in hand
    void DropIfUsedUp();
    void RaiseAmmoEvent(const IWeapon* weapon);
    void OnStorageChanged(const StorageEventParametrs& parametrs);
    void FinishReloading();
    void OnActorChanged(const PlayerActorEventParametrs&) { reloadStopTime = NotReloading; }

    void OnChangeWeaponInput(float value);
    void UpdateFavoriteWeapon();

    static constexpr double NotReloading = -1.0;

    // Set by designers
    std::vector<std::string> defaultWeapons; // that the player always carries

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IStorageManager> storageManager;
    Inject<IInputManager> inputManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IStatsManager> statsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<IGameStatisticsManager> gameStatisticsManager;
    Inject<IWeaponModsManager> weaponModsManager;

    HeldAmmo ammo;
    Consumables consumables;
    SlowUpdateProc favoriteGunUpdateProc{{this, &InventoryManager::UpdateFavoriteWeapon}, 1.0f, true};

    std::vector<const WeaponInfo*> equippedWeapons; // the default ones first
    std::vector<const IInfo*> allEquippedItems;
    int currentWeaponIndex = 0; // -1 for the weapon of a quest
    const WeaponInfo* currentWeapon = nullptr;
    std::string currentWeaponName;             // to be kept in hand when the equipment changes
    const RangeWeaponInfo* emptyGun = nullptr; // that the fists stand in for
    std::unique_ptr<ResultingWeapon> calculatedWeapon;
    std::array<std::unique_ptr<ResultingWeapon>, 2> vehicleWeapons;

    // Changed in the middle of a shot, the last weapons live until the next frame.
    std::vector<std::unique_ptr<ResultingWeapon>> retiredWeapons;

    double reloadStopTime = NotReloading; // game time, as the next
    double lastShotTime = std::numeric_limits<double>::lowest();
    bool questWeaponEquiped = false;
    bool canChangeWeapon = true;
};
