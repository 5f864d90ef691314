#pragma once

#include "Common/Map/MapIconType.h"
#include "Common/Weapon/WeaponType.h"
#include "Mission/NPC/HumanoidFightController.h"
#include "Mission/NPC/HumanoidMovementController.h"
#include "Mission/NPC/NPCPathFollower.h"
#include "Mission/NPC/NPCWeaponConfig.h"
#include "Mission/NPC/ObstacleAvoidance.h"

#include <span>

class BinderoContext;
class INPCManager;
class INPCShootManager;
class SmartNPCPresenter;

// Legs, hands and eyes of one character. Its behaviour says what it wants: a place to be, somebody to aim at or to box
// with; the controller does it in each physics step. Without a body it only remembers its weapon.
class NPCController final
{
public:
    NPCController(BinderoContext& context, std::vector<NPCWeaponConfig> usedWeapons, ISoundManager& soundManager);

    // None while the character doesn't move by itself.
    void SetPresenter(SmartNPCPresenter* newPresenter);
    bool IsSetuped() const { return presenter != nullptr; }

    void ProcessFixedUpdate();

    // Movement. The zero vector is nowhere.
    void SetMovementPoint(const Vector3& point);
    const Vector3& GetMovementPoint() const { return movementPoint; }
    void PathCalculated(const std::vector<Vector3>& waypoints) { path.Follow(waypoints); }
    bool PointReached() const;
    bool LastWaypointReached() const { return path.LastWaypointReached(); }
    void SensorBlocked(CollisionSensorType sensorType) { avoidance.SensorBlocked(sensorType); }
    void NPCStepOnJumper(const Vector3& force);
    bool OnGround() const { return onGround; }

    // The action comes when the character stands again.
    void JumpAside(FractionType fraction, std::function<void()> action);
    bool IsAsideJumpProgress() const { return movementController.IsJumpAside(); }

    // Weapons. Unarmed characters answer everything with no.
    void ChangeWeapon(int weaponIndex);
    void ChangeWeapon(WeaponType weaponType); // fails when there is none
    bool IsHaveWeaponWithType(WeaponType weaponType) const;
    bool CurrentWeaponIsRanged() const; // true for all but guns
    bool CurrentWeaponIsProjectile() const { return CurrentWeaponIs(WeaponType::Projectile); }
    bool CurrentWeaponIsThrower() const { return CurrentWeaponIs(WeaponType::Thrower); }
    bool IsRechargeState() const;

    // Boxing, until the next order to move.
    void SetMeleeTarget(int target, SceneObject* targetTransform);
    void MeleeFight() { inFightState = true; }
    void MeleeHitted();

    // Shooting. Whoever has a target faces it.
    void SetShootTarget(SceneObject* target, const Vector3& offset);
    SceneObject* GetShootTarget() const { return shootTarget.Get(); }
    bool IsShootTargetInVision() { return IsTargetInVision(shootTarget.Get(), targetOffset); }
    bool IsTargetInVision(SceneObject* target, const Vector3& offset);
    void ShootInTarget();

    // Fail without a body.
    Vector3 GetNPCPosition() const;
    Quaternion GetNPCRotation() const;

    float forwardInputWithoutAim = 1.0f;            // 1 runs
    MapIconType currentMapIcon = MapIconType::None; // shown on the map

private:
    bool CurrentWeaponIs(WeaponType type) const;
    void ApplyWeapon(bool isNew);

    HumanoidMovementInput MakeInput();
    Vector3 LookDirection(const Vector3& point) const;
    void Move(HumanoidMovementInput& input, const Vector3& point);
    void Drive(const HumanoidMovementInput& input);
    void CheckLanding(float verticalSpeed);
    void RequestPath(const Vector3& point);

    Vector3 AimedMuzzle(const SceneObject& target) const;
    bool IsTargetOnSightLine() const;
    void Shoot();

    INPCManager& npcManager;
    INPCShootManager& npcShootManager;
    IUniversalDialer& universalDialer;

    SmartNPCPresenter* presenter = nullptr;
    Animator* controlledAnimator = nullptr;
    int weaponLayerWeightIndex = -1;
    HumanoidMovementController movementController;
    HumanoidFightController humanoidFightController;
    NPCPathFollower path;
    ObstacleAvoidance avoidance;

    std::vector<NPCWeaponConfig> npcWeaponsConfig;
    NPCWeaponConfig* currentWeaponConfig = nullptr;
    bool delayedChangeWeapon = false; // until the arms are free for it

    Vector3 movementPoint;
    Vector3 lastPointForPath;
    bool onGround = false;
    bool inAirFromJumper = false; // lands softly
    bool jumpAside = false;       // in the next step
    bool inFightState = false;
    bool inHittedState = false; // staggers from a blow

    Ref<SceneObject> shootTarget;
    Vector3 targetOffset; // from its feet to where to aim
    Vector3 lastTargetPosition;
    Vector3 targetVelocity;
    double aimedSince = 0.0; // game time

    // Looking costs a ray, so an answer holds for a while.
    struct Vision
    {
        Ref<SceneObject> target;
        double time = 0.0;
        bool isSeen = false;
    };
    Vision lastVision;
};
