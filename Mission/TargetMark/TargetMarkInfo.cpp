#include "Mission/TargetMark/TargetMarkInfo.h"

#include "Common/Database/Database.h"

static const AssetClass<TargetMarkInfo> assetClass{"TargetMarkInfo"};
static const AssetClass<Database<TargetMarkInfo>> databaseClass{"TargetMarkDatabase"};

void TargetMarkInfo::Describe(Fields& fields)
{
    fields("targetMarkName", targetMarkName)("mapIconType", mapIconType);
    fields("targetMarkObjectPrefab", targetMarkObjectPrefab);
}
