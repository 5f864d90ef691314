#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Engine/Data/FieldTypes.h"

// Metres, and metres a second, where nothing else is said.
class WallClimbAbilityParametrs final : public BaseAbilityParametrs
{
public:
    void Describe(Fields& fields) override;

    LayerMask layerMask; // of the walls
    float startClimbDistance = 0.0f;
    float climbDistance = 0.0f; // from the wall to the body
    float horizontalSpeed = 0.0f;
    float verticalSpeed = 0.0f;
    float sprintVerticalSpeed = 0.0f;
    float rotateSpeed = 0.0f;          // towards the wall
    float breakClimbOnJumpTime = 0.0f; // seconds without a wall after a jump
    float roofJumpVelocity = 0.0f;     // up, where the wall ends
    float wallJumpHVelocity = 0.0f;    // away from the wall
    float wallJumpVVelocity = 0.0f;    // up at the same time
};
