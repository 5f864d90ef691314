#include "Mission/Ability/Rope/RopeAbilityParametrs.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<RopeAbilityParametrs> assetClass{"RopeAbilityParametrs"};

void RopeAbilityParametrs::Describe(Fields& fields)
{
    fields("ropeParameters", ropeParameters)("ropeVisualControllerPrefab", ropeVisualControllerPrefab);
    fields("ropeShootSound", ropeShootSound, ContentNames::Sound);
}
