#include "Common/Item/ItemInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"

static const AssetClass<ItemInfo> assetClass{"ItemInfo"};
static const AssetClass<Database<ItemInfo>> databaseClass{"ItemDatabase"};

void ItemInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("itemName", itemName)("maxCount", maxCount)("maxCountStat", maxCountStat, ContentNames::Stat);
}
