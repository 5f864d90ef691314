#pragma once

#include "Common/Database/ShopItemInfo.h"

// A level of a skill that improves a stat.
class StatSkillInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return statSkillName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Other; }

    void Describe(Fields& fields) override;

    std::string statSkillName;
    std::string statTypeName; // one of StatTypes
    float increaseArg = 0.0f; // added to the stat's argument
    Sprite* iconOn = nullptr;
};
