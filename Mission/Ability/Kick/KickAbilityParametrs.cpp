#include "Mission/Ability/Kick/KickAbilityParametrs.h"

static const AssetClass<KickAbilityParametrs> assetClass{"KickAbilityParametrs"};

void KickAbilityParametrs::Describe(Fields& fields)
{
    fields("kickParametrs", kickParametrs);
}
