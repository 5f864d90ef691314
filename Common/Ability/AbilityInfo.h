#pragma once

#include "Common/Database/ShopItemInfo.h"

class BaseAbilityParametrs;

class AbilityInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return abilityName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Ability; }

    void Describe(Fields& fields) override;

    std::string abilityName; // one of AbilityNames
    Sprite* abilityButtonSprite = nullptr;
    BaseAbilityParametrs* abilityParametrs = nullptr; // may be missing
    bool isActiveAbility = false;                     // has a button
    std::string controllerType;                       // the class that does it
    std::vector<std::string> affectedActors;          // the classes of the player's modes in which it is available
};
