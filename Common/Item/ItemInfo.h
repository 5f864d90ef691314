#pragma once

#include "Common/Database/ShopItemInfo.h"

// Something that the player uses up.
class ItemInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return itemName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Item; }

    void Describe(Fields& fields) override;

    std::string itemName;
    int maxCount = 0;
    std::string maxCountStat; // the stat is added to maxCount; empty or "Stat/None" for none
};
