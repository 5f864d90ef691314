#pragma once

#include "Common/Database/ShopItemInfo.h"

class AmmoInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return ammoName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Other; }

    void Describe(Fields& fields) override;

    std::string ammoName;
};
