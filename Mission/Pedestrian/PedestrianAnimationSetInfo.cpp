#include "Mission/Pedestrian/PedestrianAnimationSetInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Animation/AnimationClip.h"

static const AssetClass<PedestrianAnimationSetInfo> assetClass{"PedestrianAnimationSetInfo"};
static const AssetClass<Database<PedestrianAnimationSetInfo>> databaseClass{"PedestrianAnimationSetDatabase"};

void PedestrianAnimationSetInfo::Describe(Fields& fields)
{
    fields("animSetName", animSetName)("idleClip", idleClip)("walkClip", walkClip);
}
