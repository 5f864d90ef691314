#include "Mission/Ability/Rope/RopeAbilityParametrs.h"

static const AssetClass<RopeAbilityParametrs> assetClass{"RopeAbilityParametrs"};

void RopeAbilityParametrs::Describe(Fields& fields)
{
    fields("ropeParameters", ropeParameters)("ropeVisualControllerPrefab", ropeVisualControllerPrefab);
    fields("ropeShootSound", ropeShootSound);
}
