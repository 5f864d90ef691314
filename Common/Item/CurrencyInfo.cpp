#include "Common/Item/CurrencyInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<CurrencyInfo> assetClass{"CurrencyInfo"};
static const AssetClass<Database<CurrencyInfo>> databaseClass{"CurrencyDatabase"};

void CurrencyInfo::Describe(Fields& fields)
{
    fields("currencyName", currencyName)("titleKey", titleKey, ContentNames::Text)("icon", icon)("rewardIcon",
                                                                                                 rewardIcon);
}
