#pragma once

#include "Common/Clothes/ClothesSlot.h"
#include "Common/Database/ShopItemInfo.h"
#include "Common/Stats/StatsUpgrade.h"

// The characters that the player can be.
NAMED_ENUM(PersType, None = -1, Default = 0, First = 1, Second = 2, Third = 3, Forth = 4, Fifth = 5)

NAMED_ENUM(ClothesType, Clothes = 0, Accessory = 1)

class ClothesInfo : public ShopItemInfo
{
public:
    const std::string& GetName() const override { return clothesName; }
    ShopItemType GetShopItemType() const override
    {
        return clothesType == ClothesType::Accessory ? ShopItemType::Accessory : ShopItemType::Clothes;
    }

    // The model that this character wears.
    virtual SceneObject* GetCustomRiggedModel(PersType) const { return riggedModelTemplate.Get(); }

    void Describe(Fields& fields) override;

    std::string clothesName;
    ClothesType clothesType = ClothesType::Clothes;
    Ref<SceneObject> riggedModelTemplate;
    std::vector<ClothesSlot> occupiedSlots; // the first one shows the model
    std::vector<StatsUpgrade> statsUpgrade;
};
