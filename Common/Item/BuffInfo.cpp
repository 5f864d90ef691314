#include "Common/Item/BuffInfo.h"

#include "Common/Database/Database.h"

static const AssetClass<BuffInfo> assetClass{"BuffInfo"};
static const AssetClass<Database<BuffInfo>> databaseClass{"BuffDatabase"};

void BuffInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("buffName", buffName)("duration", duration);
}
