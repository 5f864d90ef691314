#include "Mission/Inventory/InventoryManager.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Inventory/WeaponCalculation.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

static const ComponentClass<InventoryManager> componentClass{"InventoryManager", Singleton};

namespace
{
// A stored text, so that a journey or a new start doesn't disarm the player.
constexpr std::string_view WeaponInHandKey = "WeaponInHand";

constexpr double LongestBetweenTaps = 1.0; // seconds, on the trigger in a fight

struct FavoriteWeaponType
{
    WeaponSlot slot;
    GameStatisticsType statistic;
};
constexpr FavoriteWeaponType favoriteWeaponTypes[] = {
    {WeaponSlot::Melee, GameStatisticsType::FavoriteMelee},
    {WeaponSlot::Pistol, GameStatisticsType::FavoritePistol},
    {WeaponSlot::SubMachineGun, GameStatisticsType::FavoriteSMG},
    {WeaponSlot::Shotgun, GameStatisticsType::FavoriteShotgun},
    {WeaponSlot::MachineGun, GameStatisticsType::FavoriteHeavy},
    {WeaponSlot::Launcher, GameStatisticsType::FavoriteRPG},
};
}

void InventoryManager::Describe(Fields& fields)
{
    fields("defaultWeapons", defaultWeapons, ContentNames::Weapon);
    consumables.Describe(fields);
}

void InventoryManager::PostResolved()
{
    currentWeaponName = preferenceManager->LoadValue(WeaponInHandKey, "");
    InitEquippedStuff();
    inputManager->SubscribeToInputEvent(InputType::ChangeWeapon, this, &InventoryManager::OnChangeWeaponInput);
    statsManager->AddListener<StatsRecalculateEvent>(this, &InventoryManager::OnStatsRecalculated);
    slotsManager->AddListener<WeaponEquipmentEvent>(this, &InventoryManager::OnWeaponEquipped);
    storageManager->AddListener<StorageChangeCountEvent>(this, &InventoryManager::OnStorageChanged);
    currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &InventoryManager::OnActorChanged);
    weaponModsManager->AddListener<ModsChangedEvent>(this, &InventoryManager::OnModsChanged);
    consumables.Prepare();
}

void InventoryManager::Frame()
{
    retiredWeapons.clear();
    FinishReloading();
    consumables.Process();
}

// What is equipped

void InventoryManager::InitEquippedStuff()
{
    FindEquippedWeapons();
    SynchroniseClips();
    SelectEquippedWeapon();
}

void InventoryManager::FindEquippedWeapons()
{
    equippedWeapons.clear();
    for (const std::string& name : defaultWeapons)
        equippedWeapons.push_back(&databaseManager->GetInfo<WeaponInfo>(name));
    allEquippedItems.clear();
    slotsManager->GetAllEquippedItems(allEquippedItems);
    for (const IInfo* item : allEquippedItems)
        if (const auto* weapon = dynamic_cast<const WeaponInfo*>(item);
            weapon && std::ranges::find(equippedWeapons, weapon) == equippedWeapons.end())
            equippedWeapons.push_back(weapon);
    if (std::ranges::find(equippedWeapons, emptyGun) == equippedWeapons.end())
        emptyGun = nullptr; // he has taken it off
}

// The catalogue's entries know what is loaded from the first time on that they are seen.
void InventoryManager::SynchroniseClips() const
{
    for (const WeaponInfo* weapon : equippedWeapons)
        if (const auto* rangeWeapon = dynamic_cast<const RangeWeaponInfo*>(weapon))
        {
            const std::string item = storageManager->GetAmmoTypeCartridge(weapon->GetName());
            if (rangeWeapon->cartridgeAmmo != 0)
                storageManager->SetItemCount(item, rangeWeapon->cartridgeAmmo);
            else
                rangeWeapon->cartridgeAmmo = storageManager->GetItemCount(item);
        }
}

void InventoryManager::SelectEquippedWeapon()
{
    if (!canChangeWeapon || equippedWeapons.empty())
        return;
    currentWeaponIndex = std::clamp(currentWeaponIndex, 0, static_cast<int>(equippedWeapons.size()) - 1);
    const auto found = std::ranges::find(equippedWeapons, currentWeaponName, &WeaponInfo::GetName);
    if (found != equippedWeapons.end())
        currentWeaponIndex = static_cast<int>(found - equippedWeapons.begin());
    SelectWeapon(*equippedWeapons[currentWeaponIndex]);
}

void InventoryManager::SelectWeapon(const WeaponInfo& weapon)
{
    std::unique_ptr<ResultingWeapon> calculated = CalculateWeapon(weapon, *statsManager, *weaponModsManager);
    currentWeapon = &weapon;
    currentWeaponName = weapon.GetName();
    if (currentWeaponIndex > 0)
        emptyGun = nullptr;
    if (calculatedWeapon)
        retiredWeapons.push_back(std::move(calculatedWeapon));
    calculatedWeapon = std::move(calculated);
    ammo.Take(weapon, *calculatedWeapon);
    DropIfUsedUp();
    if (currentWeapon != &weapon)
        return; // there was none left, and another one is in hand by now
    if (canChangeWeapon)
        preferenceManager->SaveValue(WeaponInHandKey, (emptyGun ? emptyGun : &weapon)->GetName());
    eventController.RaiseEvent<ChangeCurrentWeaponEvent>({{calculatedWeapon.get()}, {GetLoadedAmmo(), GetTotalAmmo()}});
}

void InventoryManager::ReplaceWeapon(int weaponIndex)
{
    if (weaponIndex == currentWeaponIndex || !canChangeWeapon || weaponIndex < 0 ||
        weaponIndex >= static_cast<int>(equippedWeapons.size()))
        return;
    currentWeaponIndex = weaponIndex;
    SelectWeapon(*equippedWeapons[weaponIndex]);
}

void InventoryManager::SwitchWeapon(bool toRight)
{
    const int count = static_cast<int>(equippedWeapons.size());
    if (canChangeWeapon && count > 0)
        ReplaceWeapon((currentWeaponIndex + (toRight ? 1 : -1) + count) % count);
}

void InventoryManager::PutAwayEmptyGun()
{
    const auto* gun = dynamic_cast<const RangeWeaponInfo*>(currentWeapon);
    if (!gun || ammo.HasRounds())
        return;
    emptyGun = gun;
    ReplaceWeapon(0);
}

const WeaponInfo* InventoryManager::GetEmptyGun() const
{
    const bool isInHand = ammo.IsUsed() && !ammo.HasRounds();
    return isInHand ? currentWeapon : emptyGun;
}

std::vector<const WeaponInfo*> InventoryManager::GetEquippedWeapons() const
{
    return canChangeWeapon ? equippedWeapons : std::vector{currentWeapon};
}

const WeaponInfo* InventoryManager::GetEquippedWeapon() const
{
    return canChangeWeapon && !equippedWeapons.empty() ? equippedWeapons[currentWeaponIndex] : currentWeapon;
}

// What is new comes into the hand. But whoever finds it while he fires, or at the wheel, keeps the gun that he can
// fire.
void InventoryManager::OnWeaponEquipped(const WeaponEquipmentEventParametrs& parametrs)
{
    const bool isArmedDriver =
        currentActorProcessor->IsCurrentActorHasVehicle() && currentActorProcessor->CurrentActorCanShoot();
    const bool isFiring = playerShootManager->IsShooting() || Time::Now() < lastShotTime + LongestBetweenTaps;
    const bool needsGun = ammo.HasRounds() && (isArmedDriver || isFiring);
    if (!needsGun || Time::Scale() == 0.0f) // in the menu he chooses it
        currentWeaponName = parametrs.weaponName;
}

void InventoryManager::OnModsChanged(const ModsEventParametrs& parametrs)
{
    if (currentWeapon && canChangeWeapon && parametrs.modedObjectName == currentWeapon->GetName())
        SelectWeapon(*currentWeapon);
}

// Weapons of quests and vehicles

void InventoryManager::EquipQuestWeapon(std::string_view nameWeapon)
{
    const auto& weapon = databaseManager->GetInfo<WeaponInfo>(nameWeapon);
    canChangeWeapon = false;
    questWeaponEquiped = true;
    ammo.isInfinite = true;
    currentWeaponIndex = -1;
    SelectWeapon(weapon);
}

void InventoryManager::UnequipQuestWeapon()
{
    if (!std::exchange(questWeaponEquiped, false) || ammo.isInVehicle)
        return; // a vehicle keeps its weapons until the player leaves it
    ammo.isInfinite = false;
    canChangeWeapon = true;
    ReplaceWeapon(0);
}

void InventoryManager::EquipVehicleWeapon(std::string_view nameWeapon, const std::vector<SceneObject*>& muzzles,
                                          int slotNumber)
{
    if (nameWeapon.empty())
        throw std::invalid_argument("A vehicle's weapon needs a name");
    const auto& weapon = databaseManager->GetInfo<WeaponInfo>(nameWeapon);
    if (weapon.shopCategory != ShopCategory::VehicleWeapon)
        throw std::runtime_error("Non Vehicle weapon!!!");
    std::unique_ptr<ResultingWeapon> calculated = CalculateWeapon(weapon, *statsManager, *weaponModsManager);
    ammo.isInfinite = true;
    canChangeWeapon = false;
    ammo.isInVehicle = true;
    playerShootManager->EquipSlotWeapon(calculated.get(), muzzles, slotNumber);
    if (slotNumber >= 0 && slotNumber < static_cast<int>(vehicleWeapons.size()))
        vehicleWeapons[slotNumber] = std::move(calculated);
}

void InventoryManager::UnequipVehicleWeapon()
{
    const bool wasArmed = std::exchange(ammo.isInVehicle, false);
    canChangeWeapon = !questWeaponEquiped;
    SetInfinityAmmo(questWeaponEquiped);
    playerShootManager->UnequipAllVehicleSlotWeapon();
    for (std::unique_ptr<ResultingWeapon>& weapon : vehicleWeapons)
        if (weapon)
            retiredWeapons.push_back(std::move(weapon));

    // What was bought, learnt or taken off on the way shows now.
    if (wasArmed)
        SelectEquippedWeapon();
}

// Ammunition

// The last grenade was thrown.
void InventoryManager::DropIfUsedUp()
{
    if (!ammo.IsUsedUp())
        return;
    const std::string name = currentWeapon->GetName();
    storageManager->SetItemCount(name, 0, true);
    slotsManager->UnequipItem(name);
    ReplaceWeapon(0);
}

// The guns of a vehicle never run dry.
void InventoryManager::SetInfinityAmmo(bool hasInfinityAmmo)
{
    hasInfinityAmmo |= ammo.isInVehicle;
    const bool hasChanged = std::exchange(ammo.isInfinite, hasInfinityAmmo) != hasInfinityAmmo;
    if (!hasChanged || !ammo.IsUsed())
        return;
    ammo.Read();
    DropIfUsedUp();
    RaiseAmmoEvent(nullptr);
}

bool InventoryManager::GetWeaponAmmo(int index, PlayerWeaponAmmo& weaponAmmo) const
{
    weaponAmmo = {};
    const bool isKnown = index >= 0 && index < static_cast<int>(equippedWeapons.size());
    const auto* weapon = isKnown ? dynamic_cast<const RangeWeaponInfo*>(equippedWeapons[index]) : nullptr;
    if (!weapon)
        return false;
    if (ammo.isInfinite)
        weaponAmmo = {HeldAmmo::InfinityCount, HeldAmmo::InfinityCount};
    else
        weaponAmmo = {.totalAmmo = storageManager->GetItemCount(weapon->ammoType),
                      .cartridgeAmmo = weapon->cartridgeAmmo};
    return true;
}

void InventoryManager::RaiseAmmoEvent(const IWeapon* weapon)
{
    eventController.RaiseEvent<ChangeAmmoCountEvent>({{weapon}, {GetLoadedAmmo(), GetTotalAmmo()}});
}

void InventoryManager::OnStorageChanged(const StorageEventParametrs& parametrs)
{
    if (ammo.WasChanged(parametrs.itemId, parametrs.newValue))
        RaiseAmmoEvent(nullptr);
    else if (emptyGun && currentWeaponIndex == 0 && parametrs.itemId == emptyGun->ammoType && parametrs.newValue > 0)
    {
        currentWeaponName = std::exchange(emptyGun, nullptr)->GetName();
        SelectEquippedWeapon();
    }
}

bool InventoryManager::IsAvailableToShoot()
{
    if (ammo.isInfinite)
        return true;
    if (!calculatedWeapon || calculatedWeapon->weaponType == WeaponType::Melee)
        return false;
    if (ammo.Loaded() == 0 && ammo.Carried() > 0)
        StartReloading();
    return ammo.Loaded() > 0 && reloadStopTime == NotReloading;
}

void InventoryManager::DecreaseAmmo()
{
    if (ammo.isInfinite || ammo.Loaded() == 0)
        return;
    lastShotTime = Time::Now();
    ammo.SetLoaded(ammo.Loaded() - 1);
    DropIfUsedUp();
    RaiseAmmoEvent(currentWeapon);
}

void InventoryManager::StartReloading()
{
    if (!ammo.IsUsed() || WeaponIsReloading() || ammo.Carried() == 0 || ammo.IsFull() ||
        !currentActorProcessor->CurrentActorCanShoot())
        return;
    reloadStopTime = Time::Now() + ShootUtils::GetRechargeTime(dynamic_cast<const IRangeWeapon&>(*calculatedWeapon));
    eventController.RaiseEvent<StartReloadEvent>({});
}

void InventoryManager::FinishReloading()
{
    if (!WeaponIsReloading() || Time::Now() < reloadStopTime)
        return;
    ammo.Reload();
    DropIfUsedUp();
    RaiseAmmoEvent(nullptr);
    eventController.RaiseEvent<EndReloadEvent>({});
    reloadStopTime = NotReloading;
}

// Input and statistics

void InventoryManager::OnChangeWeaponInput(float value)
{
    if (std::abs(value) == 1.0f)
        SwitchWeapon(value > 0.0f);
}

// Once a second
void InventoryManager::UpdateFavoriteWeapon()
{
    if (!currentWeapon)
        return;
    const auto found = std::ranges::find(favoriteWeaponTypes, currentWeapon->weaponSlot, &FavoriteWeaponType::slot);
    if (found != std::end(favoriteWeaponTypes))
        gameStatisticsManager->SendEvent(found->statistic, currentWeapon->GetName(), 1.0f);
}
