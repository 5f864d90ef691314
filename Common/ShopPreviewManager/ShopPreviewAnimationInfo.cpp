#include "Common/ShopPreviewManager/ShopPreviewAnimationInfo.h"

#include "Common/Database/Database.h"
#include "Engine/Animation/AnimationClip.h"

static const AssetClass<ShopPreviewAnimationInfo> assetClass{"ShopPreviewAnimationInfo"};
static const AssetClass<Database<ShopPreviewAnimationInfo>> databaseClass{"ShopPreviewAnimationsDatabase"};

void ShopPreviewAnimationInfo::Describe(Fields& fields)
{
    fields("animationName", animationName)("animationType", animationType)("animation", animation);
}
