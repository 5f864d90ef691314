#include "Mission/Ability/WallClimb/WallClimbAbilityParametrs.h"

static const AssetClass<WallClimbAbilityParametrs> assetClass{"WallClimbAbilityParametrs"};

void WallClimbAbilityParametrs::Describe(Fields& fields)
{
    fields("layerMask", layerMask)("startClimbDistance", startClimbDistance)("climbDistance", climbDistance);
    fields("horizontalSpeed", horizontalSpeed)("verticalSpeed", verticalSpeed);
    fields("sprintVerticalSpeed", sprintVerticalSpeed)("rotateSpeed", rotateSpeed);
    fields("breakClimbOnJumpTime", breakClimbOnJumpTime)("roofJumpVelocity", roofJumpVelocity);
    fields("wallJumpHVelocity", wallJumpHVelocity)("wallJumpVVelocity", wallJumpVVelocity);
}
