#include "Mission/Ability/ImpactLanding/ImpactLandingAbilityParameters.h"

static const AssetClass<ImpactLandingAbilityParameters> assetClass{"ImpactLandingAbilityParameters"};

void ImpactLandingAbilityParameters::Describe(Fields& fields)
{
    fields("impactType", impactType);
}
