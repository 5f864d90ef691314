#include "Mission/Actor/DefaultActor/HitAnimationInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Animation/AnimationClip.h"

static const AssetClass<HitAnimationInfo> assetClass{"HitAnimationInfo"};
static const AssetClass<Database<HitAnimationInfo>> databaseClass{"HitAnimationDataBase"};

void HitAnimationInfo::Describe(Fields& fields)
{
    fields("animName", animName)("hitAnim", hitAnim);
}
