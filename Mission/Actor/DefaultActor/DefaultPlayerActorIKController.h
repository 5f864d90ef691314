#pragma once

#include "Common/Weapon/WeaponIKSettings.h"
#include "Engine/Animation/AnimatorOverrideController.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Maths/Quaternion.h"

#include <algorithm>
#include <limits>
#include <vector>

class Animator;
class BinderoContext;
class IPlayerManager;
class IPoolManager;
class IRangeWeapon;
class IWeapon;
class WeaponIKPoints;

// Lets the player's arms hold a range weapon and point it where the player looks.
class DefaultPlayerActorIKController
{
public:
    explicit DefaultPlayerActorIKController(BinderoContext& context);

    // To the current body.
    void Init();
    void DeInit() { animatorController = nullptr; }

    // A melee weapon only gives the body its own clips back.
    void SetWeaponConfig(const IWeapon& weapon);

    // How much the arms aim, 0 to 1, and where.
    float IKWeight() const { return ikWeight; }
    void SetIKWeight(float value) { ikWeight = std::clamp(value, 0.0f, 1.0f); }
    void SetPlayerLookAtDirection(const Vector3& direction) { lookAtDirection = direction; }

    // For another mode: how far the weapon may turn to the sides, in degrees.
    void ChangeCurrentYLimit(int newYLimit);
    void ResetCurrentYLimit();

    void ProcessUpdate();
    void ProcessPlayerAnimatorIK(int layerIndex);

    // What the weapon does. The hit position comes first.
    void SetHitPostion(const Vector3& hitPosition);
    void PlayerShoot();
    void PlayerRecharge();
    void UpdateLastWeaponLayerWeightTime();

    // None plays the same clip again.
    void PlayItemUsingAnimation(AnimationClip* clip);

private:
    void TakeClips(const AnimatorOverrideController* ofWeapon);
    void TakeIKPoints();
    void FitItemUseCurve();
    void UpdateIK();
    Quaternion AimRotation(const Vector3& bonePosition);

    IPoolManager& poolManager;
    IPlayerManager& playerManager;

    Animator* animator = nullptr;
    Ref<AnimatorOverrideController> animatorController;
    Ref<SceneObject> currentTransform;
    std::vector<AnimatorOverrideController::Override> clipOverrides;

    float ikWeight = 0.0f;
    float reloadIKWeight = 1.0f;
    float doActionWeight = 0.0f; // of using an item
    int weaponLayerWeightIndex = -1;

    Curve weaponLayerWeightSmoothCurve;
    Curve reloadWeightSmoothCurve;
    Curve itemUseWeightSmoothCurve;

    // Lengths are in seconds, times are game time.
    float weaponLayerWeightReloadTime = 1.0f;
    float weaponLayerWeightShootTime = 1.0f;
    float itemUseWeightSmoothTime = 0.0f;
    double lastUpdateweaponLayerWeightTime = std::numeric_limits<double>::lowest();
    double lastShootTime = std::numeric_limits<double>::lowest();
    double lastRechargeTime = std::numeric_limits<double>::max();
    double itemUseWeightSmoothStartTime = std::numeric_limits<double>::lowest();

    bool hasWeaponConfig = false;
    WeaponIKSettings weaponIKSettings;
    Ref<WeaponIKPoints> ikPoints;
    Ref<SceneObject> weaponIKPointsParent; // the bone that carries them

    Vector3 lookAtDirection;
    Vector3 lookAtDirectionOffset; // from there to what the last shot has hit

    Vector3 rightHandPosition;
    Vector3 leftHandPosition;
    Vector3 rightElbowPosition;
    Vector3 lookPosition;
    Quaternion rightHandRotation;
    Quaternion leftHandRotation;
};
