#include "Global/Shop/ShopItemRecords.h"

#include "Common/Ability/AbilityInfo.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Item/ItemInfo.h"
#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"
#include "Common/SpecialRequirements/SpecialRequirement.h"
#include "Common/Texts/Texts.h"
#include "Common/Weapon/AmmoInfo.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Common/Weapon/WeaponModelHelper.h"
#include "Common/WeaponModifications/IWeaponModsManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Vehicle/VehicleInfo.h"

#include <algorithm>

namespace
{
bool IsStat(std::string_view name)
{
    return !name.empty() && name != StatTypes::None;
}

int Rounded(float value)
{
    return RoundToInt(value);
}

// Takes what is installed in a gun.
struct ModifiedGun final : IRangeWeapon, IModable
{
    explicit ModifiedGun(const std::string& name) : name(name) {}
    const std::string& GetName() const override { return name; }

    const std::string& name;
};
}

float GetStatMaxValue(ShopItemStatType type)
{
    switch (type)
    {
    case ShopItemStatType::Damage:
    case ShopItemStatType::MaxHealth:
        return 100.0f;
    case ShopItemStatType::FireRate:
        return 20.0f;
    case ShopItemStatType::ClipSize:
        return 40.0f;
    case ShopItemStatType::HealthRegen:
        return 5.0f;
    }
    return 1.0f;
}

ShopItemInfoView& ShopItemRecords::Get(std::string_view name)
{
    auto found = records.find(name);
    if (found == records.end())
        found = records.emplace(name, Make(services.database.GetInfo<ShopItemInfo>(name))).first;
    Refresh(*found->second);
    return *found->second;
}

std::unique_ptr<ShopItemInfoView> ShopItemRecords::Make(const ShopItemInfo& entry) const
{
    auto view = std::make_unique<ShopItemInfoView>();
    view->entry = &entry;
    view->name = entry.GetName();
    view->category = entry.shopCategory;
    view->itemType = entry.GetShopItemType();
    view->levelReq = entry.lvlRequier;
    view->icon = entry.icon;
    view->shopModel = entry.shopModel.Get();
    view->caption = services.localisation.Translate(entry.titleKey);
    view->descr = services.localisation.Translate(entry.descriptionKey);
    view->shopPreviewAnim = services.database.FindInfo<ShopPreviewAnimationInfo>(entry.shopPreviewAnim);
    AddRequirements(*view);
    AddWeapon(*view);
    AddOthers(*view);
    return view;
}

void ShopItemRecords::AddRequirements(ShopItemInfoView& view) const
{
    BinderoContext& context = services.context;
    for (const auto* requirement : services.database.FindInfos<SpecialRequirement>(view.entry->specialRequirements))
        view.requirements.push_back({requirement->IsFulfilled(context), requirement->GetCurrentProgression(context),
                                     requirement->GetMaxProgression(context), requirement->GetShortDescription(context),
                                     requirement->GetFullDescription(context)});
}

std::pair<float, float> ShopItemRecords::Improved(float value, std::string_view stat) const
{
    if (!IsStat(stat))
        return {value, value};
    return {value * (services.stats.GetStatValue(stat) + 1.0f), value * (services.stats.GetStatMaxValue(stat) + 1.0f)};
}

void ShopItemRecords::AddWeapon(ShopItemInfoView& view) const
{
    const auto* weapon = dynamic_cast<const WeaponInfo*>(view.entry);
    if (!weapon)
        return;
    view.shopModel = weapon->gameplayModelPrefab ? &weapon->gameplayModelPrefab->Object() : nullptr; // in the hands
    const auto* gun = dynamic_cast<const RangeWeaponInfo*>(weapon);
    if (!gun)
        return;

    const auto* ammo = services.database.FindInfo<AmmoInfo>(gun->ammoType);
    if (!ammo)
        return; // it needs none
    view.hasAmmo = true;
    view.ammoName = gun->ammoType;
    view.ammoClipSize = gun->cartridgeClipSize;
    view.maxAmmo = Rounded(Improved(static_cast<float>(gun->maxAmmo), gun->maxAmmoStat).first);
    view.ammoPrice = ammo->currencyPrice;
    view.ammoCurrencyName = ammo->currencyName;
    if (gun->isConsumableWeapon)
    {
        view.isConsumableWeapon = true;
        view.hasCount = true;
        view.maxCount = view.maxAmmo;
    }
}

void ShopItemRecords::RefreshWeaponStats(ShopItemInfoView& view) const
{
    const auto* weapon = dynamic_cast<const WeaponInfo*>(view.entry);
    if (!weapon)
        return;
    const auto damage = Improved(weapon->damage, weapon->damageStat);
    const auto* gun = dynamic_cast<const RangeWeaponInfo*>(weapon);
    if (!gun)
    {
        view.stats = {{ShopItemStatType::Damage, damage.first, damage.second}};
        return;
    }
    const auto* thrown = dynamic_cast<const ProjectileWeaponInfo*>(weapon);
    const auto blast = Improved(thrown ? thrown->blastDamage : 0.0f, weapon->damageStat); // no modification's business
    const auto fireRate = Improved(gun->fireRate, gun->fireRateStat);
    const auto clip = Improved(static_cast<float>(gun->cartridgeClipSize), gun->cartridgeClipSizeStat);
    const auto modified = [&](float gunDamage, float gunFireRate, float gunClip)
    {
        ModifiedGun result(view.name);
        result.damage = gunDamage;
        result.fireRate = gunFireRate;
        result.cartridgeClipSize = Rounded(gunClip);
        services.mods.GetModedVersion(result);
        return result;
    };
    const ModifiedGun now = modified(damage.first, fireRate.first, clip.first);
    const ModifiedGun full = modified(damage.second, fireRate.second, clip.second);
    view.stats = {{ShopItemStatType::Damage, now.damage + blast.first, full.damage + blast.second},
                  {ShopItemStatType::FireRate, now.fireRate, full.fireRate},
                  {ShopItemStatType::ClipSize, static_cast<float>(now.cartridgeClipSize),
                   static_cast<float>(full.cartridgeClipSize)}};
}

void ShopItemRecords::AddOthers(ShopItemInfoView& view) const
{
    if (const auto* clothes = dynamic_cast<const ClothesInfo*>(view.entry))
    {
        for (const StatsUpgrade& upgrade : clothes->statsUpgrade)
            if (upgrade.statName == StatTypes::MaxHP)
                view.stats.push_back({ShopItemStatType::MaxHealth, upgrade.modifier, upgrade.modifier});
            else if (upgrade.statName == StatTypes::HPRegen)
                view.stats.push_back({ShopItemStatType::HealthRegen, upgrade.modifier, upgrade.modifier});
    }
    else if (dynamic_cast<const AbilityInfo*>(view.entry))
        view.abilityEqiup = true;
    else if (const auto* item = dynamic_cast<const ItemInfo*>(view.entry))
    {
        view.isAutoEquipped = true;
        view.hasCount = true;
        view.maxCount = item->maxCount;
        if (IsStat(item->maxCountStat))
            view.maxCount += TruncateToInt(services.stats.GetStatValue(item->maxCountStat));
    }
    else if (const auto* vehicle = dynamic_cast<const VehicleInfo*>(view.entry))
    {
        view.isAutoEquipped = true;
        view.orderable = true;
        view.orderCurrencyName = vehicle->orderCurrencyName;
        view.orderPrice = vehicle->orderCurrencyPrice;
        view.descr = FillPlaces(view.descr, std::vector{FormatNumber(view.orderPrice)});
    }
}

void ShopItemRecords::Refresh(ShopItemInfoView& view) const
{
    const IStorageManager& storage = services.storage;
    view.levelCurrent = storage.Lvl();
    view.isPurchased = storage.IsItemBought(view.name);
    view.isUnlocked = view.isPurchased || view.requirements.empty() || storage.IsItemUnlocked(view.name);
    view.isEquiped = view.isAutoEquipped || services.slots.IsItemEquipped(view.name);
    view.isModable = services.mods.ItemIsModdable(view.name);
    view.canOrder = view.orderable && canOrder;
    if (view.hasAmmo)
    {
        view.ammoCount = storage.GetItemCount(view.ammoName);
        view.ammoInCartridge = storage.GetItemCount(storage.GetAmmoTypeCartridge(view.name));
        view.ammoToFull = std::max(0, view.maxAmmo - view.ammoCount);
    }
    if (view.isConsumableWeapon)
        view.count = view.ammoCount;
    else if (view.hasCount)
    {
        view.count = storage.GetItemCount(view.name);
        view.isPurchased = view.count >= view.maxCount;
    }
    RefreshWeaponStats(view);
    RefreshPrice(view);
}

void ShopItemRecords::RefreshPrice(ShopItemInfoView& view) const
{
    view.currencyName = view.entry->currencyName;
    view.price = view.entry->currencyPrice;
    const bool isFree = !freeItem.empty() && view.name == freeItem;
    view.discount = isFree ? 1.0f : CanBuyMore(*view.entry) ? discounts.Of(*view.entry) : 0.0f;
    view.discountPrice = DailyDiscounts::Price(view.price, view.discount);
    view.discountedCount = isFree ? std::max(1, view.maxCount) : view.discount > 0.0f ? MissingCount(*view.entry) : 0;
}

int ShopItemRecords::MissingCount(const ShopItemInfo& entry) const
{
    const auto* item = dynamic_cast<const ItemInfo*>(&entry);
    return (item ? item->maxCount : 1) - services.storage.GetItemCount(entry.GetName());
}
