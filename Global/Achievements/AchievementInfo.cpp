#include "Global/Achievements/AchievementInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<AchievementInfo> assetClass{"AchievementInfo"};
static const AssetClass<Database<AchievementInfo>> databaseClass{"AchievementDatabase"};

void AchievementInfo::Describe(Fields& fields)
{
    fields("type", type)("achievementName", achievementName)("descriptionKey", descriptionKey, ContentNames::Text);
    fields("levels", levels)("icon", icon)("collection", collection)("statisticName", statisticName);
}
