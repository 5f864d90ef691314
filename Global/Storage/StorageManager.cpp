#include "Global/Storage/StorageManager.h"

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Item/CurrencyInfo.h"
#include "Common/Item/ItemInfo.h"
#include "Common/RewardUI/RewardItem.h"
#include "Common/Stats/StatSkillInfo.h"
#include "Common/Weapon/AmmoInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <utility>

static const ComponentClass<StorageManager> componentClass{"StorageManager"};

namespace
{
constexpr const char* BoughtItems = "BoughtItems";
constexpr const char* UnlockedItems = "UnlockedItems";
constexpr const char* CartridgeAmmoPrefix = "CartridgedAmmo:";
constexpr const char* NoAmmo = "Ammo/None";
constexpr int64_t Most = std::numeric_limits<int>::max();

struct ItemTracking
{
    std::string_view itemId;
    std::optional<TrackingId> onIncrease;
    std::optional<TrackingId> onDecrease;
};
constexpr ItemTracking itemsTrackingIds[] = {
    {"Currency/Money", TrackingId::MoneyEarned, TrackingId::MoneySpent},
    {"Currency/Gems", TrackingId::GemsEarned, TrackingId::GemsSpent},
    {"Currency/SkillPoints", {}, TrackingId::SpSpent},
    {"Currency/Level", TrackingId::LvlEarned, {}},
    {"Item/SmallMedkit", {}, TrackingId::HealUsed},
    {"Item/Armor", {}, TrackingId::ArmorUsed},
    {"Item/RepairKit", {}, TrackingId::RepairKitUsed},
};
}

void StorageManager::Describe(Fields& fields)
{
    fields("defaultEquips", defaultEquips);
}

void StorageManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    unlockedItems = preferenceManager->LoadValue(UnlockedItems, unlockedItems);
    if (const auto stored = preferenceManager->LoadValue<decltype(boughtItems)>(BoughtItems))
    {
        boughtItems = *stored;
        // Nobody can put on a skill again that a release without it has taken off.
        for (const auto* skill : databaseManager->GetAllInfoByType<StatSkillInfo>())
            if (IsItemBought(skill->GetName()) && !slotsManager->IsItemEquipped(skill->GetName()))
                slotsManager->EquipItem(skill->GetName());
        return;
    }
    for (const DefaultEquip& equip : defaultEquips)
    {
        SetItemCount(equip.name, equip.count, false);
        const bool isKept = slotsManager->IsItemEquipped(equip.name); // only the counts were lost
        if (equip.needEquip && !isKept && databaseManager->Find(equip.name))
            slotsManager->EquipItem(equip.name);
    }
}

// Counts

int StorageManager::GetItemCount(std::string_view itemId) const
{
    const auto found = boughtItems.find(itemId);
    return found == boughtItems.end() ? 0 : found->second;
}

int& StorageManager::CountOf(std::string_view itemId)
{
    const auto found = boughtItems.find(itemId);
    return found == boughtItems.end() ? boughtItems[std::string(itemId)] : found->second;
}

void StorageManager::SetItemCount(std::string_view itemId, int count, bool forceSave)
{
    const int oldCount = std::exchange(CountOf(itemId), count);
    if (count != oldCount)
        Changed(itemId, oldCount, count, int64_t{count} - oldCount, forceSave);
}

void StorageManager::ChangeItemCount(std::string_view itemId, int amount, bool forceSave)
{
    if (amount == 0)
        return;
    int& count = CountOf(itemId);
    const int newCount = static_cast<int>(std::clamp<int64_t>(int64_t{count} + amount, 0, Most));
    const int oldCount = std::exchange(count, newCount);
    if (newCount != oldCount)
        Changed(itemId, oldCount, newCount, amount, forceSave);
}

void StorageManager::Changed(std::string_view itemId, int oldCount, int newCount, int64_t tracked, bool forceSave)
{
    preferenceManager->SaveInPlace(BoughtItems, boughtItems);
    if (forceSave)
        preferenceManager->EmergencySave();
    eventController.RaiseEvent<StorageChangeCountEvent>({itemId, oldCount, newCount});
    TrackItemsChange(itemId, tracked);
}

void StorageManager::TrackItemsChange(std::string_view itemId, int64_t change)
{
    const int amount = static_cast<int>(std::min(std::abs(change), Most));
    const bool isIncrease = change > 0;
    const auto tracking = std::ranges::find(itemsTrackingIds, itemId, &ItemTracking::itemId);
    if (tracking != std::end(itemsTrackingIds))
        if (const auto id = isIncrease ? tracking->onIncrease : tracking->onDecrease)
            gameplayTrackingManager->TrackEvent(*id, amount);
    if (isIncrease)
        return;
    if (itemId == "Currency/Money")
        gameStatisticsManager->SendEvent(GameStatisticsType::SpendMoney, amount);
    if (itemId == "Currency/Gems")
        gameStatisticsManager->SendEvent(GameStatisticsType::SpendGems, amount);
}

bool StorageManager::IsItemUnlocked(std::string_view itemId) const
{
    return std::ranges::find(unlockedItems, itemId) != unlockedItems.end();
}

void StorageManager::UnlockItem(std::string_view itemId)
{
    if (IsItemUnlocked(itemId))
        return;
    unlockedItems.emplace_back(itemId);
    preferenceManager->SaveValue(UnlockedItems, unlockedItems);
}

std::string StorageManager::GetAmmoTypeCartridge(std::string_view weaponName) const
{
    return CartridgeAmmoPrefix + std::string(weaponName);
}

void StorageManager::GetAllItems(std::vector<const IInfo*>& items) const
{
    for (const IInfo* info : databaseManager->All())
        if (IsItemBought(info->GetName()))
            items.push_back(info);
}

// Rewards

void StorageManager::GiveReward(const Reward& reward)
{
    const IInfo* info = databaseManager->Find(reward.rewardName);
    if (dynamic_cast<const WeaponInfo*>(info))
    {
        const auto* rangeWeapon = dynamic_cast<const RangeWeaponInfo*>(info);
        if (rangeWeapon && rangeWeapon->ammoType != NoAmmo)
            if (const int ammo = RoundToInt(0.5 * rangeWeapon->maxAmmo); GetItemCount(rangeWeapon->ammoType) < ammo)
                SetItemCount(rangeWeapon->ammoType, ammo, false);
        if (IsItemBought(reward.rewardName))
            return;
        SetItemCount(reward.rewardName, reward.count, false);
        if (!slotsManager->IsItemEquipped(reward.rewardName))
            slotsManager->EquipItem(reward.rewardName);
    }
    else if (dynamic_cast<const ClothesInfo*>(info))
    {
        if (!IsItemBought(reward.rewardName))
            SetItemCount(reward.rewardName, 1, false);
    }
    else
        ChangeItemCount(reward.rewardName, reward.count, false);
}

void StorageManager::AddUIRewardItem(const Reward& reward, std::vector<RewardItem>& items) const
{
    const IInfo* info = databaseManager->Find(reward.rewardName);
    const auto* shopItem = dynamic_cast<const ShopItemInfo*>(info);
    const auto* currency = dynamic_cast<const CurrencyInfo*>(info);
    if (!shopItem && !currency)
        return;
    const bool isAmmo = dynamic_cast<const AmmoInfo*>(info);
    items.push_back({.icon = shopItem ? shopItem->icon : currency->rewardIcon,
                     .amount = reward.count,
                     .isWeaponReward = isAmmo || dynamic_cast<const WeaponInfo*>(info),
                     .isPlural = isAmmo || currency || dynamic_cast<const ItemInfo*>(info)});
}
