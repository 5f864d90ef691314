#pragma once

#include "Common/Database/ShopItemInfo.h"
#include "Common/VehicleColors/VehiclePalette.h"

// A paint.
class VehicleColorsInfo final : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return vehicleColorsName; }
    ShopItemType GetShopItemType() const override { return ShopItemType::Other; }

    void Describe(Fields& fields) override;

    std::string vehicleColorsName;
    VehiclePalette palette;
};
