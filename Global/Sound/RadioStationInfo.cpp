#include "Global/Sound/RadioStationInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<RadioStationInfo> assetClass{"RadioStationInfo"};
static const AssetClass<Database<RadioStationInfo>> databaseClass{"RadioStationDatabase"};

void RadioStationInfo::Describe(Fields& fields)
{
    fields("stationName", stationName)("logoSprite", logoSprite)("audioClips", audioClips);
}
