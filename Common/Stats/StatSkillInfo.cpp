/*
 * Registers stat skills with their database and reads one skill level from data, starting with the
 * fields it shares with other shop items.
 */
#include "Common/Stats/StatSkillInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<StatSkillInfo> assetClass{"StatSkillInfo"};
static const AssetClass<Database<StatSkillInfo>> databaseClass{"StatSkillDatabase"};

void StatSkillInfo::Describe(Fields& fields)
{
    ShopItemInfo::Describe(fields);
    fields("statSkillName", statSkillName)("statTypeName", statTypeName, ContentNames::Stat);
    fields("increaseArg", increaseArg)("iconOn", iconOn);
}
