#pragma once

#include "Common/Database/ShopCategory.h"
#include "Engine/Data/NamedEnum.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

class SceneObject;
class ShopItemInfo;
class ShopPreviewAnimationInfo;
class Sprite;

NAMED_ENUM(ShopItemStatType, Damage = 0, FireRate = 10, ClipSize = 20, MaxHealth = 30, HealthRegen = 40)

// The full length of the bar of a stat.
float GetStatMaxValue(ShopItemStatType type);

// Something that the player must reach before an item can be bought.
struct RequirementRepresentation
{
    bool isFulfilled = false;
    float currentProgression = 0.0f;
    float maxProgression = 0.0f;
    std::string shortDescription;
    std::string fullDescription;
};

// What the shop shows of an item.
struct ShopItemInfoView
{
    struct Stat
    {
        ShopItemStatType type = ShopItemStatType::Damage;
        float base = 0.0f;     // now
        float upgraded = 0.0f; // with all skills
    };

    const ShopItemInfo* entry = nullptr; // in the catalogue
    std::string name;
    ShopCategory category = ShopCategory::None;
    ShopItemType itemType = ShopItemType::Other;
    const ShopPreviewAnimationInfo* shopPreviewAnim = nullptr;
    const SceneObject* shopModel = nullptr;
    Sprite* icon = nullptr;
    std::string caption;
    std::string descr;

    int levelReq = 0;
    int levelCurrent = 0;
    bool isPurchased = false; // what has a count: when that is full
    bool isUnlocked = false;
    bool isEquiped = false;
    bool isAutoEquipped = false; // owning it is enough
    bool isModable = false;
    bool abilityEqiup = false; // goes into one of the slots for abilities

    std::string currencyName;
    int price = 0;
    int discountPrice = 0;
    float discount = 0.0f;   // 0..1
    int discountedCount = 0; // so many more are sold with it

    int64_t PriceOf(int number) const
    {
        const int discounted = std::min(number, discountedCount);
        return int64_t{discounted} * discountPrice + int64_t{number - discounted} * price;
    }

    bool hasCount = false;
    int count = 0;
    int maxCount = 0;

    bool hasAmmo = false;
    bool isConsumableWeapon = false; // its count is its ammunition
    std::string ammoName;
    std::string ammoCurrencyName;
    int ammoPrice = 0; // of one
    int ammoClipSize = 0;
    int ammoCount = 0;
    int ammoInCartridge = 0;
    int maxAmmo = 0;
    int ammoToFull = 0;

    bool orderable = false;
    bool canOrder = false;
    int orderPrice = 0;
    std::string orderCurrencyName;

    std::vector<Stat> stats;
    std::vector<RequirementRepresentation> requirements;
};
