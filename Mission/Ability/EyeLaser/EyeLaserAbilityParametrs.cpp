#include "Mission/Ability/EyeLaser/EyeLaserAbilityParametrs.h"

static const AssetClass<EyeLaserAbilityParametrs> assetClass{"EyeLaserAbilityParametrs"};

void EyeLaserAbilityParametrs::Describe(Fields& fields)
{
    fields("weaponName", weaponName);
}
