#pragma once

#include "Common/Database/IInfo.h"
#include "Common/Database/ShopCategory.h"
#include "Engine/Data/Assets.h"
#include "Engine/Objects/SceneObject.h"

#include <string>
#include <vector>

class Sprite;

// How an entry looks on the loading screen.
struct LoadScreenPreviewSettings
{
    bool isToShowInPreviewOnLoadScreen = false;
    Vector3 previewScreenRotationAngles; // degrees

    void Describe(Fields& fields);
};

// Everything that the player can buy.
class ShopItemInfo : public Asset, public IInfo
{
public:
    virtual ShopItemType GetShopItemType() const = 0;

    // Entries are the same when their names are.
    bool operator==(const ShopItemInfo& other) const { return GetName() == other.GetName(); }

    void Describe(Fields& fields) override;

    ShopCategory shopCategory = ShopCategory::Body;
    Ref<SceneObject> shopModel;
    std::string descriptionKey;
    std::string titleKey;
    Sprite* icon = nullptr;
    Sprite* background = nullptr;
    std::string shopPreviewAnim; // what the model in the shop plays
    std::string currencyName = "Currency/Money";
    int currencyPrice = 0;
    int lvlRequier = 0; // the player's level
    std::vector<std::string> specialRequirements;
    LoadScreenPreviewSettings loadScreenPreviewSettings;
};
