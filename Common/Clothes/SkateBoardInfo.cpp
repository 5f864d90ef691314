#include "Common/Clothes/SkateBoardInfo.h"

#include "Engine/Animation/AnimatorController.h"

static const AssetClass<SkateBoardInfo> assetClass{"SkateBoardInfo"};

void SkateBoardInfo::Describe(Fields& fields)
{
    ClothesInfo::Describe(fields);
    fields("animatorController", animatorController);
}
