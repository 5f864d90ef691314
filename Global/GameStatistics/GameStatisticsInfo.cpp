#include "Global/GameStatistics/GameStatisticsInfo.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<GameStatisticsInfo> assetClass{"GameStatisticsInfo"};

void StatisticsData::Describe(Fields& fields)
{
    fields("statisticsName", statisticsName)("type", type)("description", description)("icon", icon);
    fields("multiValue", multiValue)("collection", collection, ContentNames::Collection)("maxCount", maxCount)("hide",
                                                                                                               hide);
}

void GameStatisticsInfo::Describe(Fields& fields)
{
    fields.Entries("statistics", statistics);
}
