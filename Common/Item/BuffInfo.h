#pragma once

#include "Common/Database/ShopItemInfo.h"

// Something that makes the player better for a while.
class BuffInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return buffName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Other; }

    void Describe(Fields& fields) override;

    std::string buffName;
    float duration = 0.0f; // seconds
};
