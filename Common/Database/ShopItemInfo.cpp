/*
 * Lists the fields of a shop entry for Fields, each under the name of its member. The loading
 * screen settings are a record inside the entry and list their own fields, so a new setting
 * belongs in their Describe and not in that of the entry.
 */
#include "Common/Database/ShopItemInfo.h"

#include "Common/Database/ContentNames.h"
#include "Engine/Picture/Sprite.h"

void LoadScreenPreviewSettings::Describe(Fields& fields)
{
    fields("isToShowInPreviewOnLoadScreen", isToShowInPreviewOnLoadScreen)("previewScreenRotationAngles",
                                                                           previewScreenRotationAngles);
}

void ShopItemInfo::Describe(Fields& fields)
{
    fields("shopCategory", shopCategory)("shopModel", shopModel);
    // The third argument tells which kind of name the string holds, as std::string alone can't
    // tell a text key from a currency.
    fields("descriptionKey", descriptionKey, ContentNames::Text)("titleKey", titleKey, ContentNames::Text);
    fields("icon", icon)("background", background)("shopPreviewAnim", shopPreviewAnim,
                                                   ContentNames::ShopPreviewAnimation);
    fields("currencyName", currencyName, ContentNames::Currency)("currencyPrice", currencyPrice)("lvlRequier",
                                                                                                 lvlRequier);
    fields("specialRequirements", specialRequirements, ContentNames::SpecialRequirement)("loadScreenPreviewSettings",
                                                                                         loadScreenPreviewSettings);
}
