#include "Common/Database/ShopItemInfo.h"

#include "Engine/Picture/Sprite.h"

void LoadScreenPreviewSettings::Describe(Fields& fields)
{
    fields("isToShowInPreviewOnLoadScreen", isToShowInPreviewOnLoadScreen)("previewScreenRotationAngles",
                                                                           previewScreenRotationAngles);
}

void ShopItemInfo::Describe(Fields& fields)
{
    fields("shopCategory", shopCategory)("shopModel", shopModel);
    fields("descriptionKey", descriptionKey)("titleKey", titleKey);
    fields("icon", icon)("background", background)("shopPreviewAnim", shopPreviewAnim);
    fields("currencyName", currencyName)("currencyPrice", currencyPrice)("lvlRequier", lvlRequier);
    fields("specialRequirements", specialRequirements)("loadScreenPreviewSettings", loadScreenPreviewSettings);
}
