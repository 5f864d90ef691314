#include "Common/Parachutes/ParachuteInfo.h"

#include "Engine/Animation/AnimatorController.h"

static const AssetClass<ParachuteInfo> assetClass{"ParachuteInfo"};

void ParachuteInfo::Describe(Fields& fields)
{
    ClothesInfo::Describe(fields);
    fields("animatorController", animatorController)("rotationOffset", rotationOffset)("soundConfig", soundConfig)(
        "parachuteType", parachuteType);
}
