/*
 * Turns the two description keys into text through the localization manager found in the context,
 * and reads the three strings of a requirement from data. CountRequirement builds on those
 * translations and writes the needed count into them.
 */
#include "Common/SpecialRequirements/BaseRequirement.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/ContentNames.h"
#include "Common/Database/Database.h"
#include "Common/Texts/Texts.h"
#include "Global/Localization/ILocalizationManager.h"

static const AssetClass<BaseRequirement> assetClass{"BaseRequirement"};
// Holds the interface type, so kinds registered elsewhere, such as PlayerLevelRequirement, can be
// entries beside BaseRequirement.
static const AssetClass<Database<SpecialRequirement>> databaseClass{"SpecialRequirementsDatabase"};

void BaseRequirement::Describe(Fields& fields)
{
    fields("name", name)("ShortDescriptionKey", shortDescriptionKey,
                         ContentNames::Text)("FullDescriptionKey", fullDescriptionKey, ContentNames::Text);
}

std::string BaseRequirement::GetShortDescription(BinderoContext& context) const
{
    return context.GetBean<ILocalizationManager>().Translate(shortDescriptionKey);
}

std::string BaseRequirement::GetFullDescription(BinderoContext& context) const
{
    return context.GetBean<ILocalizationManager>().Translate(fullDescriptionKey);
}

std::string CountRequirement::GetShortDescription(BinderoContext& context) const
{
    // The qualified call keeps this override from calling itself. With required at 5, a
    // translation "Reach level {0}" gives "Reach level 5".
    return FillPlaces(BaseRequirement::GetShortDescription(context), std::vector{std::to_string(required)});
}

std::string CountRequirement::GetFullDescription(BinderoContext& context) const
{
    return FillPlaces(BaseRequirement::GetFullDescription(context), std::vector{std::to_string(required)});
}
