#include "Mission/TargetMark/TargetMarkInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Data/AssetCheck.h"

static const AssetClass<TargetMarkInfo> assetClass{"TargetMarkInfo"};
static const AssetClass<Database<TargetMarkInfo>> databaseClass{"TargetMarkDatabase"};

void TargetMarkInfo::Describe(Fields& fields)
{
    fields("targetMarkName", targetMarkName)("mapIconType", mapIconType);
    fields("targetMarkObjectPrefab", targetMarkObjectPrefab);
}

static void CheckTargetMarkInfo(const TargetMarkInfo& mark, AssetFaults& faults)
{
    faults.RequireSet("targetMarkObjectPrefab", mark.targetMarkObjectPrefab);
}
static const AssetCheck<TargetMarkInfo> targetMarkInfoCheck{CheckTargetMarkInfo};
