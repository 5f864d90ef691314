// What the player carries. Ammunition and reloading are in InventoryAmmo.cpp.
#include "Mission/Inventory/InventoryManager.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Inventory/WeaponCalculation.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

static const ComponentClass<InventoryManager> componentClass{"InventoryManager", Singleton};

namespace
{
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
    fields("defaultWeapons", defaultWeapons, ContentNames::Weapon)("usableRepairKit", usableRepairKit);
    fields("usableArmor", usableArmor)("usableMedKit", usableMedKit);
}

void InventoryManager::PostResolved()
{
    InitEquippedStuff();
    inputManager->SubscribeToInputEvent(InputType::ChangeWeapon, this, &InventoryManager::OnChangeWeaponInput);
    inputManager->SubscribeToInputEvent(InputType::UseRepaitKit, this, &InventoryManager::OnRepairKitInput);
    inputManager->SubscribeToInputEvent(InputType::UseArmor, this, &InventoryManager::OnArmorInput);
    inputManager->SubscribeToInputEvent(InputType::UseMedKit, this, &InventoryManager::OnMedKitInput);
    statsManager->AddListener<StatsRecalculateEvent>(this, &InventoryManager::OnStatsRecalculated);
    slotsManager->AddListener<WeaponEquipmentEvent>(this, &InventoryManager::OnWeaponEquipped);
    storageManager->AddListener<StorageChangeCountEvent>(this, &InventoryManager::OnStorageChanged);
    currentActorProcessor->AddListener<PlayerActorChangeEvent>(this, &InventoryManager::OnActorChanged);
    weaponModsManager->AddListener<ModsChangedEvent>(this, &InventoryManager::OnModsChanged);
    InitUsables();
}

void InventoryManager::Frame()
{
    retiredWeapons.clear();
    FinishReloading();
    for (BaseUsableItem* item : Usables())
        item->ProcessUpdate();
}

// What is equipped

void InventoryManager::InitEquippedStuff()
{
    FindEquippedWeapons();
    SynchroniseClips();
    SelectEquippedWeapon();
    eventController.RaiseEvent<ChangeClothEvent>({});
}

void InventoryManager::FindEquippedWeapons()
{
    equippedWeapons.clear();
    for (const std::string& name : defaultWeapons)
        equippedWeapons.push_back(&databaseManager->GetInfo<WeaponInfo>(name));
    allEquippedItems.clear();
    slotsManager->GetAllEquippedItems(allEquippedItems);
    for (const IInfo* item : allEquippedItems)
        if (const auto* weapon = dynamic_cast<const WeaponInfo*>(item))
            equippedWeapons.push_back(weapon);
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
    if (currentWeapon && found != equippedWeapons.end())
        currentWeaponIndex = static_cast<int>(found - equippedWeapons.begin());
    SelectWeapon(*equippedWeapons[currentWeaponIndex]);
}

void InventoryManager::SelectWeapon(const WeaponInfo& weapon)
{
    std::unique_ptr<ResultingWeapon> calculated = CalculateWeapon(weapon, *statsManager, *weaponModsManager);
    currentWeapon = &weapon;
    currentWeaponName = weapon.GetName();
    if (calculatedWeapon)
        retiredWeapons.push_back(std::move(calculatedWeapon));
    calculatedWeapon = std::move(calculated);
    ReadAmmo();
    if (currentWeapon != &weapon)
        return; // there was none left, and another one is in hand by now
    eventController.RaiseEvent<ChangeCurrentWeaponEvent>(
        {{calculatedWeapon.get()}, {infinityAmmo ? InfinityAmmoCount : CartridgeAmmo(), GetTotalAmmo()}});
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

std::vector<const WeaponInfo*> InventoryManager::GetEquippedWeapons() const
{
    return canChangeWeapon ? equippedWeapons : std::vector{currentWeapon};
}

const WeaponInfo* InventoryManager::GetEquippedWeapon() const
{
    return canChangeWeapon && !equippedWeapons.empty() ? equippedWeapons[currentWeaponIndex] : currentWeapon;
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
    infinityAmmo = true;
    currentWeaponIndex = -1;
    SelectWeapon(weapon);
}

void InventoryManager::UnequipQuestWeapon()
{
    if (!std::exchange(questWeaponEquiped, false) || vehicleWeapon)
        return; // a vehicle keeps its weapons until the player leaves it
    infinityAmmo = false;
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
    infinityAmmo = true;
    canChangeWeapon = false;
    vehicleWeapon = true;
    playerShootManager->EquipSlotWeapon(calculated.get(), muzzles, slotNumber);
    if (slotNumber >= 0 && slotNumber < static_cast<int>(vehicleWeapons.size()))
        vehicleWeapons[slotNumber] = std::move(calculated);
}

void InventoryManager::UnequipVehicleWeapon()
{
    vehicleWeapon = false;
    canChangeWeapon = !questWeaponEquiped;
    SetInfinityAmmo(questWeaponEquiped);
    playerShootManager->UnequipAllVehicleSlotWeapon();
    for (std::unique_ptr<ResultingWeapon>& weapon : vehicleWeapons)
        if (weapon)
            retiredWeapons.push_back(std::move(weapon));

    // What is equipped may have changed on the way.
    const auto inHand = std::ranges::find(equippedWeapons, currentWeapon);
    if (inHand == equippedWeapons.end() || inHand - equippedWeapons.begin() != currentWeaponIndex)
        SelectEquippedWeapon();
}

// Consumables

void InventoryManager::InitUsables()
{
    const UsableItemServices services{*storageManager, *preferenceManager, *canvasManager,        *playerManager,
                                      *soundManager,   *vfxManager,        *gameStatisticsManager};
    usableRepairKit->InitItem(services, *currentActorProcessor);
    usableArmor->InitItem(services);
    usableMedKit->InitItem(services);
}

void InventoryManager::UseExtraUsable(std::string_view usableId)
{
    for (BaseUsableItem* item : Usables())
        if (item->GetItemName() == usableId)
        {
            storageManager->ChangeItemCount(usableId, 1);
            item->UseItem();
        }
}

void InventoryManager::UseFromInput(BaseUsableItem& item, float value)
{
    if (value != 1.0f || !playerManager->IsAlive())
        return;
    if (!storageManager->IsItemBought(item.GetItemName()))
        commonGameView->OpenShopOnCurrentItem(item.GetItemName());
    item.UseItem();
}

// Without any left, an ad can bring one.
void InventoryManager::OnMedKitInput(float value)
{
    if (value != 1.0f || !playerManager->IsAlive())
        return;
    if (storageManager->IsItemBought(usableMedKit->GetItemName()) || !adsManager->IsRewardReady(false))
        return UseFromInput(*usableMedKit, value);
    commonGameUIController->OpenAidKitDialog(
        [inventory = Ref(this)]
        {
            if (inventory)
                inventory->storageManager->ChangeItemCount(inventory->usableMedKit->GetItemName(), 1);
        },
        [inventory = Ref(this)]
        {
            if (inventory)
                inventory->UseFromInput(*inventory->usableMedKit, 1.0f);
        });
}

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
