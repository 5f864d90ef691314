#include "Mission/Ability/EyeLaser/EyeLaserAbilityParametrs.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<EyeLaserAbilityParametrs> assetClass{"EyeLaserAbilityParametrs"};

void EyeLaserAbilityParametrs::Describe(Fields& fields)
{
    fields("weaponName", weaponName, ContentNames::Weapon);
}
