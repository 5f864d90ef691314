#pragma once

#include "Global/Shop/DailyDiscounts.h"
#include "Global/Shop/ShopItemInfoView.h"

#include <map>
#include <memory>

class BinderoContext;
class IDatabaseManager;
class ILocalizationManager;
class ISlotsManager;
class IStatsManager;
class IStorageManager;
class IWeaponModsManager;

// Describes items of the catalogue to the shop's screen: one record for each name, the same for a whole visit.
class ShopItemRecords
{
public:
    struct Services
    {
        BinderoContext& context; // for special requirements
        IDatabaseManager& database;
        IStorageManager& storage;
        ILocalizationManager& localisation;
        IStatsManager& stats;
        ISlotsManager& slots;
        IWeaponModsManager& mods;
    };
    explicit ShopItemRecords(const Services& services) : services(services) {}

    // Up to date.
    ShopItemInfoView& Get(std::string_view name);
    void Clear() { records.clear(); }

    // False for what is owned or full.
    bool CanBuyMore(const ShopItemInfo& entry) const { return MissingCount(entry) > 0; }

    DailyDiscounts discounts;
    std::string freeItem;  // costs nothing; empty for none
    bool canOrder = false; // whether a vehicle could be delivered now

private:
    std::unique_ptr<ShopItemInfoView> Make(const ShopItemInfo& entry) const;
    void AddWeapon(ShopItemInfoView& view) const;
    void AddOthers(ShopItemInfoView& view) const;
    void AddRequirements(ShopItemInfoView& view) const;
    void Refresh(ShopItemInfoView& view) const;
    void RefreshWeaponStats(ShopItemInfoView& view) const;
    void RefreshPrice(ShopItemInfoView& view) const;
    int MissingCount(const ShopItemInfo& entry) const; // without what skills let one carry

    // The value with the player's present skill, and with all that can be learnt.
    std::pair<float, float> Improved(float value, std::string_view stat) const;

    Services services;
    std::map<std::string, std::unique_ptr<ShopItemInfoView>, std::less<>> records;
};
