/*
 * Picks the text key and icon for a level of a modification and reads the fields that all
 * modifications share.
 */
#include "Common/WeaponModifications/BaseMod.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Engine/Picture/Sprite.h"

static const AssetClass<Database<BaseMod>> databaseClass{"ModsDatabase"};

const std::string& BaseMod::GetDescriptionFormatKey(int level) const
{
    // At the last level there is no next value to tell of, so it has a text of its own.
    return level >= MaxLevel() ? maxLevelDescriptionFormatKey : descriptionFormatKey;
}

Sprite* BaseMod::Icon(int level) const
{
    // Without icons the upper bound below would be -1, under the lower one, which std::clamp does
    // not allow.
    if (modIcons.empty())
        return nullptr;
    return modIcons[std::clamp(level, 0, static_cast<int>(modIcons.size()) - 1)];
}

void BaseMod::Describe(Fields& fields)
{
    fields("identificator", identificator)("modIcons", modIcons)("modNameKey", modNameKey, ContentNames::Text);
    fields("descriptionFormatKey", descriptionFormatKey, ContentNames::Text);
    fields("maxLevelDescriptionFormatKey", maxLevelDescriptionFormatKey, ContentNames::Text);
}
