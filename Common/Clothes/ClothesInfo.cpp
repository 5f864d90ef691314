#include "Common/Clothes/ClothesInfo.h"

#include "Common/Database/Database.h"

static const AssetClass<ClothesInfo> assetClass{"ClothesInfo"};
static const AssetClass<Database<ClothesInfo>> databaseClass{"ClothesDatabase"};

void ClothesInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("clothesName", clothesName)("clothesType", clothesType)("riggedModelTemplate", riggedModelTemplate)(
        "occupiedSlots", occupiedSlots)("statsUpgrade", statsUpgrade);
}
