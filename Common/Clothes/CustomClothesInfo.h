#pragma once

#include "Common/Clothes/ClothesInfo.h"

// Clothes that are cut for each character.
class CustomClothesInfo final : public ClothesInfo
{
public:
    struct CustomRiggedModel
    {
        PersType persType = PersType::Default;
        Ref<SceneObject> riggedModelTemplate;

        void Describe(Fields& fields) { fields("persType", persType)("riggedModelTemplate", riggedModelTemplate); }
    };

    // The first one for this character, else that of the base.
    SceneObject* GetCustomRiggedModel(PersType persType) const override;

    void Describe(Fields& fields) override;

    std::vector<CustomRiggedModel> customRiggedModels;
};
