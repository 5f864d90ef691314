#pragma once

#include "Engine/Animation/AnimatorOverrideController.h"
#include "Mission/AnimationUtils/HumanoidIKFollowTargets.h"

class Animator;
class IPlayerPresenter;
class IRangeWeapon;
enum class IKGoal;

// Lays a seated player's hands and feet on the wheel and the pedals, and points a weapon out of the window.
class HumanoidInVehicleIKController
{
public:
    // A seat has been taken.
    void Init(const HumanoidIKFollowTargets& newTargets, IPlayerPresenter& presenter);

    // Fades in seconds, from now on.
    void StartIKControl(float smoothTime) { SetIKWeight(smoothTime, 0.0f, 1.0f); }
    void StopIkControl(float smoothTime);
    void SetIKWeight(float newSmoothTime, float from, float to);

    void PlayerStartShooting() { SetShooting(true); }
    void PlayerStopShooting() { SetShooting(false); }
    void SetPlayerLookAtDirection(const Vector3& direction);

    // Takes over how the weapon is held and shot.
    void SetRangeWeaponConfig(const IRangeWeapon& weapon);

    // For those who push a motorbike back with their feet.
    void FreeLegs(bool isFree) { isFreeLegs = isFree; }

    // Once a layer.
    void ProcessPlayerAnimatorIK(int layerIndex);

private:
    void SetShooting(bool shoots);
    void Lead(IKGoal goal, const Ref<SceneObject>& target);
    void AimHand();

    HumanoidIKFollowTargets targets;
    Ref<Animator> animator;
    IPlayerPresenter* currentPresenter = nullptr;

    // The fade
    float smoothTime = 0.0f;
    double startTime = 0.0;
    float fromIKWeight = 0.0f;
    float toIKWeight = 0.0f;
    float ikWeight = 0.0f;

    bool isShooting = false;
    bool isFreeLegs = false;
    Vector3 lookDirection;
    Vector3 lookPosition;
    std::vector<AnimatorOverrideController::Override> clipOverrides;
};
