#include "Mission/Ability/Drone/DroneAbilityParametrs.h"

static const AssetClass<DroneAbilityParametrs> assetClass{"DroneAbilityParametrs"};

void DroneAbilityParametrs::Describe(Fields& fields)
{
    fields("weaponName", weaponName)("dronePresenter", dronePresenter);
    fields("followOffsets", followOffsets)("cameraOffset", cameraOffset);
    fields("moveSpeed", moveSpeed)("rotateSpeed", rotateSpeed);
    fields("changePositionPeriod", changePositionPeriod)("flipPeriod", flipPeriod);
    fields("appearanceDelay", appearanceDelay)("disappearanceDelay", disappearanceDelay);
    fields("shootAnimationLength", shootAnimationLength)("shootStateTime", shootStateTime);
}
