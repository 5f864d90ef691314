#include "Mission/Ability/Drone/DroneAbilityParametrs.h"

#include "Common/Database/ContentNames.h"

static const AssetClass<DroneAbilityParametrs> assetClass{"DroneAbilityParametrs"};

void DroneAbilityParametrs::Describe(Fields& fields)
{
    fields("weaponName", weaponName, ContentNames::Weapon)("dronePresenter", dronePresenter);
    fields("followOffsets", followOffsets);
    fields("moveSpeed", moveSpeed)("rotateSpeed", rotateSpeed);
    fields("changePositionPeriod", changePositionPeriod)("flipPeriod", flipPeriod);
    fields("appearanceDelay", appearanceDelay);
    fields("shootAnimationLength", shootAnimationLength)("shootStateTime", shootStateTime);
}
