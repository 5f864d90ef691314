/*
 * Registers stats with their database and reads a stat's fields from data.
 */
#include "Common/Stats/StatTypeInfo.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<StatTypeInfo> assetClass{"StatTypeInfo"};
static const AssetClass<Database<StatTypeInfo>> databaseClass{"StatTypeDatabase"};

void StatTypeInfo::Describe(Fields& fields)
{
    fields("statName", statName)("sortWeight", sortWeight)("titleKey", titleKey,
                                                           ContentNames::Text)("icon", icon)("valueCurve", valueCurve);
}

void StatTypeInfo::Loaded()
{
    // The range getters take the first and last key, which is undefined for an empty list, so a
    // stat without keys gets a constant 0 curve.
    if (valueCurve.Keys().empty())
        valueCurve = Curve::Constant(0.0f);
}
