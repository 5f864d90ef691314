#include "Mission/NPC/NPCController.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Weapon/NPCWeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/FallDamage.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/NPC/SmartNPCPresenter.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace
{
constexpr float StopDistance = 1.5f; // metres, as the next six
constexpr float MinWay = 0.5f;       // seen from above
constexpr float PathActualRange = 2.0f;
constexpr float IgnoreSensorDistanceWhenNavmesh = 2.0f;
constexpr float MinLookDistance = 0.2f;
constexpr float AimedMuzzleHeight = 1.35f;
constexpr float AimedMuzzleDistance = 0.3f;          // before the middle of the body
constexpr float NPCMinVelocityToHardLanding = -9.0f; // metres a second
constexpr double CheckVisionValidResultPeriod = 0.8; // seconds
constexpr float SightLineDotForShooting = 0.9f;
constexpr double FirstAimTime = 0.8;               // seconds that one aims at a new target
constexpr float AimError = 0.035f;                 // metres for each metre of distance
constexpr int HitStanInMeleeFightProbability = 50; // percent
constexpr int MeleeHittedAnimationCount = 2;

constexpr int ShootSpeedHash = AnimatorHash("ShootSpeed");
constexpr int WeaponReloadSpeedHash = AnimatorHash("WeaponReloadSpeed");
constexpr int ShootHash = AnimatorHash("Shoot");
constexpr int RechargeHash = AnimatorHash("Recharge");
constexpr int MeleeHittedHash = AnimatorHash("MeleeHitted");
constexpr int MeleeHittedTypeHash = AnimatorHash("MeleeHittedType");
constexpr int InHittedStateHash = AnimatorHash("InHittedState");
constexpr int HittedTagHash = AnimatorHash("Hitted");
}

NPCController::NPCController(BinderoContext& context, std::vector<NPCWeaponConfig> usedWeapons,
                             ISoundManager& soundManager)
    : npcManager(context.GetBean<INPCManager>()), npcShootManager(context.GetBean<INPCShootManager>()),
      universalDialer(context.GetBean<IUniversalDialer>()),
      movementController(npcManager.GetHighFrictionMaterial(), npcManager.GetZeroFrictionMaterial(),
                         npcManager.GetGroundLayerMask(), soundManager),
      humanoidFightController(universalDialer, npcManager.GetGroundLayerMask(), soundManager),
      npcWeaponsConfig(std::move(usedWeapons))
{
}

void NPCController::SetPresenter(SmartNPCPresenter* newPresenter)
{
    if (presenter)
    {
        movementController.DeInit();
        humanoidFightController.Reset();
    }
    presenter = newPresenter;
    controlledAnimator = presenter ? &presenter->GetAnimator() : nullptr;
    inFightState = inHittedState = jumpAside = false;
    if (presenter)
    {
        movementController.Init(*presenter->GetRigidbody(), presenter->GetTransform(), *presenter->GetMainCollider(),
                                *controlledAnimator);
        humanoidFightController.Init(*presenter->GetRigidbody(), presenter->GetTransform(), controlledAnimator,
                                     presenter->ID(), *presenter->GetModelHelper());
        weaponLayerWeightIndex = controlledAnimator->LayerIndex("Weapon Layer");
    }
    if (currentWeaponConfig)
        ApplyWeapon(false);
    else
        ChangeWeapon(0);
}

// Weapons

void NPCController::ChangeWeapon(int weaponIndex)
{
    if (weaponIndex >= static_cast<int>(npcWeaponsConfig.size()) ||
        currentWeaponConfig == &npcWeaponsConfig[weaponIndex])
        return;
    currentWeaponConfig = &npcWeaponsConfig[weaponIndex];
    if (!delayedChangeWeapon)
        ApplyWeapon(true);
}

void NPCController::ChangeWeapon(WeaponType weaponType)
{
    if (CurrentWeaponIs(weaponType))
        return;
    const auto found = std::ranges::find_if(npcWeaponsConfig, [weaponType](const NPCWeaponConfig& config)
                                            { return config.weapon->weaponType == weaponType; });
    if (found == npcWeaponsConfig.end())
        throw std::runtime_error(fmt::format("NPC '{}' doesn't have requirement weapon with type: '{}'",
                                             presenter ? presenter->GetRootGameObject().Name() : "",
                                             ToText(weaponType)));
    delayedChangeWeapon =
        presenter && weaponType != WeaponType::Melee && controlledAnimator->LayerWeight(weaponLayerWeightIndex) < 1.0f;
    ChangeWeapon(static_cast<int>(found - npcWeaponsConfig.begin()));
}

void NPCController::ApplyWeapon(bool isNew)
{
    delayedChangeWeapon = false;
    if (!presenter)
        return;
    NPCWeaponConfig& config = *currentWeaponConfig;
    presenter->PlaceWeaponInHand(config);
    controlledAnimator->SetFloat(ShootSpeedHash, config.shootSpeed);
    controlledAnimator->SetFloat(WeaponReloadSpeedHash, config.reloadSpeed);
    if (config.weapon->weaponType == WeaponType::Melee)
    {
        if (const auto* melee = dynamic_cast<const NPCMeleeWeaponInfo*>(config.weapon))
        {
            humanoidFightController.SetMeleeFightMoveInfos(melee->meleeFightMoveInfos);
            humanoidFightController.SetWeapon(melee);
        }
    }
    else if (isNew && !config.changeWeaponInProgress)
    {
        config.changeWeaponInProgress = true;
        config.changeWeaponStartTime = static_cast<float>(Time::Now());
    }
}

bool NPCController::CurrentWeaponIs(WeaponType type) const
{
    return currentWeaponConfig && currentWeaponConfig->weapon->weaponType == type;
}

bool NPCController::CurrentWeaponIsRanged() const
{
    return currentWeaponConfig && !CurrentWeaponIs(WeaponType::Range);
}

bool NPCController::IsHaveWeaponWithType(WeaponType weaponType) const
{
    return std::ranges::any_of(npcWeaponsConfig, [weaponType](const NPCWeaponConfig& config)
                               { return config.weapon->weaponType == weaponType; });
}

bool NPCController::IsRechargeState() const
{
    return currentWeaponConfig && currentWeaponConfig->rechargeInProgress &&
           !npcShootManager.IsAvailableToShoot(*currentWeaponConfig);
}

// Movement

void NPCController::SetMovementPoint(const Vector3& point)
{
    movementPoint = point;
    inFightState = false;
    if (point.IsZero())
        path.Drop();
    else if (lastPointForPath.IsZero() || Distance(point, lastPointForPath) > PathActualRange)
        RequestPath(point);
}

void NPCController::RequestPath(const Vector3& point)
{
    npcManager.AsyncGetPathToTarget(*this, point);
    lastPointForPath = point;
}

bool NPCController::PointReached() const
{
    return Distance(GetNPCPosition(), movementPoint) <= StopDistance;
}

void NPCController::NPCStepOnJumper(const Vector3& force)
{
    movementController.ApplyAdditionalJump(force);
    inAirFromJumper = true;
}

void NPCController::JumpAside(FractionType fraction, std::function<void()> action)
{
    if (!presenter)
        return;
    jumpAside = true;
    movementController.SetFraction(fraction);
    movementController.SetOnJumpAsideAction(std::move(action));
}

void NPCController::ProcessFixedUpdate()
{
    if (!presenter)
        return;
    if (shootTarget)
    {
        targetVelocity = (shootTarget->Position() - lastTargetPosition) / Time::Delta();
        lastTargetPosition = shootTarget->Position();
    }

    const HumanoidMovementInput input = MakeInput();
    if (delayedChangeWeapon && NearlyEqual(controlledAnimator->LayerWeight(weaponLayerWeightIndex), 1.0f))
        ApplyWeapon(true);

    const bool wasOnGround = onGround;
    const float verticalSpeed = presenter->GetRigidbody()->Velocity().y;
    Drive(input);
    if (!presenter)
        return; // his own blow ended the quest that he belonged to
    inHittedState = controlledAnimator->CurrentState().tagHash == HittedTagHash;
    controlledAnimator->SetBool(InHittedStateHash, inHittedState);
    avoidance.DropSensorsStatus();
    if (onGround && !wasOnGround)
        CheckLanding(verticalSpeed);
}

HumanoidMovementInput NPCController::MakeInput()
{
    const Vector3 position = GetNPCPosition();
    const Vector3 point = movementPoint.IsZero() ? Vector3{} : path.NextPoint(position, movementPoint);
    if (path.IsOutdated())
        RequestPath(movementPoint);

    HumanoidMovementInput input{.lookDirection = LookDirection(point), .aimInput = shootTarget != nullptr};
    // Right below somebody who hangs from a balloon or stands on a roof he would run in circles.
    const bool isThere = !path.IsFollowing() && Distance(point.Flat(), position.Flat()) < MinWay;
    const bool wantsToGo = !point.IsZero() && !isThere && !PointReached();
    if (wantsToGo)
        Move(input, point);
    if (path.IsHeldUp(position, wantsToGo))
        RequestPath(movementPoint);
    input.jumpAsideInput = std::exchange(jumpAside, false);
    return input;
}

Vector3 NPCController::LookDirection(const Vector3& point) const
{
    const Vector3 forward = presenter->GetTransform().Forward();
    const Vector3 position = GetNPCPosition();
    if (!shootTarget)
        return point.IsZero() || point == position ? forward : (point - position).Normalised();
    const Vector3 toTarget = shootTarget->Position() - position;
    return toTarget.Flat().Length() > MinLookDistance ? toTarget.Normalised() : forward;
}

void NPCController::Move(HumanoidMovementInput& input, const Vector3& point)
{
    const Vector3 toPoint = point - GetNPCPosition();
    if (!input.aimInput)
        input.forwardInput = forwardInputWithoutAim;
    else
    {
        const Vector3 local = presenter->GetTransform().ToLocalDirection(toPoint.Normalised());
        input.forwardInput = local.z;
        input.sideInput = local.x;
    }
    const bool isNearCorner = path.IsFollowing() && toPoint.Length() < IgnoreSensorDistanceWhenNavmesh;
    avoidance.Steer(input, presenter->GetTransform(), isNearCorner);
}

// Either the legs or the fists lead the body.
void NPCController::Drive(const HumanoidMovementInput& input)
{
    const bool isFighting = (inFightState ? onGround : humanoidFightController.IsProcessed()) && !inHittedState;
    presenter->SwitchSensors(!isFighting && (input.forwardInput != 0.0f || input.sideInput != 0.0f));
    if (isFighting)
    {
        humanoidFightController.MoveProcess();
        onGround = humanoidFightController.OnGround();
        return;
    }
    movementController.MoveProcess(input);
    humanoidFightController.Reset();
    controlledAnimator->SetLayerWeight(weaponLayerWeightIndex, 1.0f);
    onGround = movementController.OnGround();
}

void NPCController::CheckLanding(float verticalSpeed)
{
    if (std::exchange(inAirFromJumper, false) || verticalSpeed >= NPCMinVelocityToHardLanding)
        return;
    const int id = presenter->ID();
    npcManager.Hit({.ownerId = id,
                    .otherId = -1,
                    .damage = FallDamage(-verticalSpeed),
                    .hitPos = GetNPCPosition(),
                    .hitDir = -Vector3::Up});
    npcManager.DropNPCToRagdoll(id, {});
}

Vector3 NPCController::GetNPCPosition() const
{
    if (!presenter)
        throw std::runtime_error(
            fmt::format("PresenterIsNull True OnGround {} IsSetuped False ", onGround ? "True" : "False"));
    return presenter->GetSourcePosition();
}

Quaternion NPCController::GetNPCRotation() const
{
    GetNPCPosition(); // fails without a body
    return presenter->GetSourceRotation();
}

// Boxing

void NPCController::SetMeleeTarget(int target, SceneObject* targetTransform)
{
    humanoidFightController.SetTarget(target, targetTransform);
}

void NPCController::MeleeHitted()
{
    if (!presenter)
        return;
    const int draw = Random::Range(0, 100);
    if (!CurrentWeaponIsRanged() && draw > HitStanInMeleeFightProbability)
        return;
    controlledAnimator->SetInteger(MeleeHittedTypeHash, Random::Range(0, MeleeHittedAnimationCount));
    controlledAnimator->SetTrigger(MeleeHittedHash);
}

// Shooting

void NPCController::SetShootTarget(SceneObject* target, const Vector3& offset)
{
    if (target && shootTarget != target)
    {
        lastTargetPosition = target->Position();
        aimedSince = Time::Now();
    }
    shootTarget = target;
    targetOffset = offset;
}

bool NPCController::IsTargetInVision(SceneObject* target, const Vector3& offset)
{
    if (!target || !presenter)
        return false;
    if (lastVision.target == target && Time::Now() - lastVision.time <= CheckVisionValidResultPeriod)
        return lastVision.isSeen;
    if (!presenter->GetWeaponMuzzle())
        return true;
    lastVision = {target, Time::Now(), npcShootManager.TargetInVision(AimedMuzzle(*target), *target, offset)};
    return lastVision.isSeen;
}

// Now the gun may be down, behind a low wall, and point elsewhere.
Vector3 NPCController::AimedMuzzle(const SceneObject& target) const
{
    const Vector3 ahead = (target.Position() - GetNPCPosition()).Flat().Normalised();
    return presenter->GetModel()->ToWorldPoint(Vector3::Up * AimedMuzzleHeight) + ahead * AimedMuzzleDistance;
}

bool NPCController::IsTargetOnSightLine() const
{
    Vector3 muzzle;
    if (!presenter->GetMuzzleProjection(muzzle))
        return false;
    const Vector3 toTarget = shootTarget->Position() + targetOffset - muzzle;
    const Vector3 forward = presenter->GetTransform().Forward();
    return Dot(toTarget.Flat().Normalised(), forward.Flat().Normalised()) >= SightLineDotForShooting;
}

void NPCController::ShootInTarget()
{
    if (!shootTarget || !presenter || !currentWeaponConfig || inHittedState)
        return;
    NPCWeaponConfig& config = *currentWeaponConfig;
    if (npcShootManager.IsAvailableToShoot(config) && IsTargetOnSightLine())
    {
        if (Time::Now() - aimedSince > FirstAimTime && npcShootManager.IsTurnOf(presenter->ID(), *shootTarget))
            Shoot();
    }
    else if (config.rechargeStartTime != -1.0f && !std::exchange(config.rechargeInProgress, true))
        controlledAnimator->SetTrigger(RechargeHash);
}

void NPCController::Shoot()
{
    SceneObject* muzzle = presenter->GetWeaponMuzzle();
    Vector3 origin;
    if (!muzzle || !presenter->GetMuzzleProjection(origin))
        return;
    controlledAnimator->SetTrigger(ShootHash);
    const Vector3 middle = shootTarget->Position() + targetOffset;
    const Vector3 aim = middle + Random::UnitVector() * (AimError * Distance(middle, origin));
    if (CurrentWeaponIsProjectile())
        npcShootManager.ShootProjectile(presenter->ID(), *currentWeaponConfig, *muzzle, muzzle->Position(), aim,
                                        targetVelocity * Time::Delta());
    else
        npcShootManager.NPCShoot(presenter->ID(), *currentWeaponConfig, *muzzle, origin, (aim - origin).Normalised());
}
