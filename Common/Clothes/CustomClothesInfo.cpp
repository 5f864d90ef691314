#include "Common/Clothes/CustomClothesInfo.h"

static const AssetClass<CustomClothesInfo> assetClass{"CustomClothesInfo"};

SceneObject* CustomClothesInfo::GetCustomRiggedModel(PersType persType) const
{
    for (const CustomRiggedModel& model : customRiggedModels)
        if (model.persType == persType)
            return model.riggedModelTemplate.Get();
    return riggedModelTemplate.Get();
}

void CustomClothesInfo::Describe(Fields& fields)
{
    ClothesInfo::Describe(fields);
    fields("customRiggedModels", customRiggedModels);
}
