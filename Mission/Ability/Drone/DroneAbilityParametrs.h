#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Engine/Objects/SceneObject.h"

// Times are in seconds.
class DroneAbilityParametrs final : public BaseAbilityParametrs
{
public:
    void Describe(Fields& fields) override;

    std::string weaponName = "Weapon/Vehicle/AbramsMiniGun"; // of the catalogue
    Ref<SceneObject> dronePresenter;                         // has DronePresenter
    std::vector<Vector3> followOffsets; // from the player, as he is turned; the first is for firing
    float moveSpeed = 0.0f;             // at most, in metres a second
    float rotateSpeed = 0.0f;           // towards where the camera looks
    float changePositionPeriod = 0.0f;  // on average, as the next
    float flipPeriod = 0.0f;
    float appearanceDelay = 0.0f;
    float shootAnimationLength = 0.0f;
    float shootStateTime = 0.0f; // that it stays in place after a shot
};
