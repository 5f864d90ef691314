#include "Mission/TargetMark/TargetMarkInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Data/RequiredFields.h"

static const AssetClass<TargetMarkInfo> assetClass{"TargetMarkInfo"};
static const AssetClass<Database<TargetMarkInfo>> databaseClass{"TargetMarkDatabase"};

void TargetMarkInfo::Describe(Fields& fields)
{
    fields("targetMarkName", targetMarkName)("mapIconType", mapIconType);
    Required(fields)("targetMarkObjectPrefab", targetMarkObjectPrefab);
}
