#include "Common/VehicleColors/VehicleColorsInfo.h"

#include "Common/Database/Database.h"

static const AssetClass<VehicleColorsInfo> assetClass{"VehicleColorsInfo"};
static const AssetClass<Database<VehicleColorsInfo>> databaseClass{"VehicleColorsDatabase"};

void VehicleColorsInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("vehicleColorsName", vehicleColorsName)("palette", palette);
}
