#include "Common/Weapon/AmmoInfo.h"

#include "Common/Database/Database.h"

static const AssetClass<AmmoInfo> assetClass{"AmmoInfo"};
static const AssetClass<Database<AmmoInfo>> databaseClass{"AmmoDatabase"};

void AmmoInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("ammoName", ammoName);
}
