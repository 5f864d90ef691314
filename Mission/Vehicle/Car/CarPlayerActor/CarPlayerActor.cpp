#include "Mission/Vehicle/Car/CarPlayerActor/CarPlayerActor.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Random.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/IRadioManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CarUI/ICarUIController.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/GetOutFromCarPlayerActor/IGetOutFromCarPlayerActor.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<CarPlayerActor> componentClass{"CarPlayerActor", Singleton};

namespace
{
constexpr float DriverMsecToKmh = 3.6f;
constexpr float DefaultThrottleLimit = 0.5f;
constexpr float BeginnersThrottle = 0.75f;
constexpr float TractionOfSkill = 1.2f;            // for a whole throttle more, with which the tyres would only spin
constexpr float DriverIKWeightSmoothTime = 0.5f;   // seconds
constexpr float BackOffSpeed = -0.5f;              // km/h, as the next
constexpr float FootSpeed = 7.0f;                  // of a bicycle backwards, which nobody can pedal
constexpr float CarDamageMinSpeedForDamage = 2.0f; // metres a second; each of them costs a point
constexpr float StandingSpeed = 0.5f;              // metres a second; from there the brake drives backwards
constexpr float FullPull = 0.5f;                   // of the stick; who pulls aslant in need gets the whole brake

constexpr int backOffHash = AnimatorHash(VehicleAnimatorNames::BackOffAimName);
}

CarPlayerActor::CarPlayerActor() = default;
CarPlayerActor::~CarPlayerActor() = default;

void CarPlayerActor::Describe(Fields& fields)
{
    DrivingActor::Describe(fields);
    fields("damageProbability", damageProbability);
}

void CarPlayerActor::PostResolved()
{
    jumpAsideVehicleController.SetLayerMask(Layers::Mask({"Sources"}));
}

// Beginning and end

void CarPlayerActor::Play(const PlayersVehicle& newVehicle)
{
    run = {};
    BeginTrip(newVehicle);
    LookAtVehicle(CameraBehaviourNames::ThirdPersonCarCameraName, false);
    Listen(InputType::HorizontalMove, &CarPlayerActor::UpdateXInput, true);
    Listen(InputType::VerticalMove, &CarPlayerActor::UpdateYInput, true);
    Listen(InputType::Lean, &CarPlayerActor::UpdatePitch);
    Listen(InputType::VehicleJump, &CarPlayerActor::VehicleJump);
    Listen(InputType::Interact, &CarPlayerActor::InteractInput);
    Listen(InputType::Shoot, &CarPlayerActor::UpdateAim);
    Listen<ChangeCurrentWeaponEvent>(*inventoryManager, &CarPlayerActor::OnWeaponChanged);
    Listen<StartReloadEvent>(*inventoryManager, &CarPlayerActor::OnReloadStarted);
    Listen<EndReloadEvent>(*inventoryManager, &CarPlayerActor::OnReloadEnded);

    radioManager->SetActiveRadio(true);
    carUIController->SetVehicleControlPanel(Info().prototype);
    gpsManager->SetActiveGps(true);
    TakeControls(*carView);

    vehicleIkController.Init(vehicle.body->GetSeats().front().humanoidIKFollowTargets,
                             playerManager->GetCurrentPlayerPresenter());
    vehicleIkController.StartIKControl(DriverIKWeightSmoothTime);
    vehicleIkController.PlayerStopShooting();
    jumpAsideVehicleController.Setup(*universalDialer, *vehicle.status, vehicle.body->GetRigidBody());
    weapon.TakeAlong(Info(), *trip.root);
}

void CarPlayerActor::SetupDefaultActor()
{
    if (IsStopped() || !HasVehicle())
        return;
    Stop();
    getOutFromCarPlayerActor->Play(GiveVehicle(), vehicleIkController);
}

void CarPlayerActor::OnStop()
{
    DrivingActor::OnStop();
    radioManager->SetActiveRadio(false);
    vehicleIkController.StopIkControl(DriverIKWeightSmoothTime);
    shootManager->ResetBoundVolume();
    gpsManager->SetActiveGps(false);
}

void CarPlayerActor::UpdateStatsValues()
{
    if (!HasVehicle())
        return;
    DrivingActor::UpdateStatsValues();
    const VehicleInfo& info = Info();
    run.speedLimit =
        LerpUnclamped(info.minSpeedLimit, info.maxSpeedLimit, statsManager->GetStatValue(StatTypes::CarSpeed));
    run.throttleLimit = DefaultThrottleLimit + statsManager->GetStatValue(StatTypes::CarAcceleration);
}

// Input

void CarPlayerActor::UpdateYInput(float value)
{
    run.yAxis = std::min(value, run.throttleLimit);
}

void CarPlayerActor::InteractInput(float value)
{
    if (value == 1.0f && !trip.isPlayerDead)
        SetupDefaultActor();
}

void CarPlayerActor::VehicleJump(float value)
{
    if (value > 0.0f && HasVehicle() && drive->Motion().groundedWheels > 0 && Info().isAbleToJump)
        ApplyJumperForce(vehicle.status->vehicleID, Vector3::Up * Info().jumpForce * value * drive->Motion().velMag);
}

// Driving

void CarPlayerActor::ProcessFixedUpdate()
{
    if (!HasVehicle())
        return;
    // Not before everybody whom the vehicle hit knows who drove it.
    if (run.isThrownOut && !trip.isPlayerDead)
        return Leave(*ragdollPlayerActor, static_cast<IPlayerActor*>(defaultPlayerActor),
                     vehicle.body->GetRigidBody().Velocity());
    Drive();
    CountDistance();
    VehicleUtils::SetAimGuns(*cameraManager, *vehicle.body, Time::Delta());
}

float CarPlayerActor::Throttle() const
{
    if (trip.isInWater || trip.isPlayerDead || !questManager->IsCarAccelerationAllowed())
        return 0.0f;
    const bool pushesOn = (run.yAxis < 0.0f) == (run.speed < 0.0f);
    const bool isOnFeet = run.speed < 0.0f && Info().prototype == VehiclePrototype::Bicycle;
    const float limit = isOnFeet ? FootSpeed : run.speedLimit;
    return std::abs(run.speed) >= limit && pushesOn ? 0.0f : run.yAxis;
}

void CarPlayerActor::Drive()
{
    const Vector3 forward = VehicleRoot().Forward();
    const float forwardSpeed = Dot(vehicle.body->GetRigidBody().Velocity(), forward);
    run.speed = forwardSpeed * DriverMsecToKmh;
    drive->vehicleEnv = trip.isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;

    const bool backsOff = run.speed < BackOffSpeed;
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetBool(backOffHash, backsOff);
    const bool hasTwoWheels = Info().HasTwoWheels();
    const bool leans = !hasTwoWheels || (drive->Motion().groundedWheels > 0 && !drive->Motion().reversing);
    if (hasTwoWheels)
        vehicleIkController.FreeLegs(backsOff);

    run.isOnHold &= run.yAxis == 0.0f;
    // As firmly as he pulls: a thumb that only steers is never quite level.
    const float pull = SmoothStep(0.0f, 1.0f, -run.yAxis / FullPull);
    const bool brakes = pull > 0.0f && forwardSpeed > StandingSpeed;
    drive->SetAccel(Throttle(), run.isOnHold || brakes);
    drive->SetTraction(1.0f + std::max(0.0f, run.yAxis - BeginnersThrottle) * TractionOfSkill);
    drive->SetBrake(drive->Inputs().brake * pull);
    if (brakes)
        drive->SetEbrake(pull);
    drive->SetSteer(run.xAxis);
    drive->SetRoll(leans ? run.xAxis : 0.0f);
    drive->SetPitch(leans ? run.pitch : 0.0f);
    drive->SetPedals(run.yAxis);
    if (VehiclePart* lights = dynamic_cast<ICarPresenter*>(vehicle.body)->GetBackLights())
        lights->SetActivePart(drive->Motion().velMag > StandingSpeed &&
                              (drive->Inputs().ebrake > 0.0f || (forwardSpeed > 0.0f && run.yAxis < 0.0f)));
    drive->FixedUpdateProcess();
}

void CarPlayerActor::CountDistance()
{
    const float distance = CoveredDistance();
    const bool flies = drive->Motion().groundedWheels == 0;
    const auto count = [&](GameStatisticsType type) { gameStatisticsManager->SendEvent(type, distance); };
    count(GameStatisticsType::Driving);
    if (Info().prototype == VehiclePrototype::Moto)
        count(flies ? GameStatisticsType::FlyInMoto : GameStatisticsType::DriveMoto);
    if (Info().prototype != VehiclePrototype::Car)
        return;
    count(flies ? GameStatisticsType::FlyInCar : GameStatisticsType::DriveCar);
    gameStatisticsManager->SendEvent(GameStatisticsType::FavoriteCar, Info().GetName(), distance);
}

void CarPlayerActor::ProcessTrip()
{
    run.isOnHold |= Time::Scale() == 0.0f;
    sounds.Process(*soundManager, dynamic_cast<const CarInfo&>(Info()), *drive, VehicleRoot());
    weapon.Process();
    jumpAsideVehicleController.ProcessUpdate();
    if (ProcessWater(GetPlayerPosition(), CameraBehaviourNames::ThirdPersonCarCameraName))
        radioManager->SetActiveRadio(false);
}

// Answers

Vector3 CarPlayerActor::GetNPCTargetOffset() const
{
    if (!HasVehicle())
        return {};
    const VehicleSit& seat = vehicle.body->GetSeats().front();
    return seat.damageCheckSitPosition->Position() + Vector3::Up * (seat.damageCheckCylinderHeight * 0.5f) -
           playerManager->GetPlayerTransform().Position();
}

bool CarPlayerActor::IsOnGround() const
{
    return drive && drive->Motion().groundedWheels > 0;
}

bool CarPlayerActor::IsCanShoot() const
{
    if (!HasVehicle())
        return false;
    const IWeapon* inHand = inventoryManager->GetCurrentWeapon();
    return Info().mainGunAvailable || Info().secondGunAvailable || (inHand && inHand->canShootFromCar);
}

// Hits

void CarPlayerActor::Hit(const HitParams& hitParams)
{
    if (!IsContainsParentId(hitParams.ownerId))
        return;
    Vector3 point;
    if (IsDriverHit(hitParams, point))
    {
        HitDriver(hitParams, point);
        // On a bicycle both are hurt.
        if (!HasVehicle() || Info().prototype != VehiclePrototype::Bicycle)
            return;
    }
    if (GetVehicleHP() <= 0.0f)
        return;
    ShowSparks(hitParams);
    DamageVehicle(hitParams.damage, true);
}

bool CarPlayerActor::IsDriverHit(const HitParams& hit, Vector3& point) const
{
    const bool isLucky = Info().damagePlayerByProbability && Random::Range(0.0f, 1.0f) <= damageProbability;
    const VehicleSit& seat = vehicle.body->GetSeats().front();
    if (Info().prototype == VehiclePrototype::Bicycle)
    {
        point = seat.damageCheckSitPosition->Position();
        return !isLucky;
    }
    return hit.damageType != DamageType::Simple && hit.damageType != DamageType::Collision &&
           ShootUtils::CheckBodyAtPositionHitted(hit.hitPos, hit.hitDir, *seat.damageCheckSitPosition,
                                                 seat.damageCheckCylinderRadius, seat.damageCheckCylinderHeight,
                                                 point) &&
           !isLucky;
}

void CarPlayerActor::HitDriver(const HitParams& hit, const Vector3& point)
{
    playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                        .otherId = hit.otherId,
                        .damage = hit.damage,
                        .damageType = hit.damageType,
                        .hitPos = point,
                        .hitDir = hit.hitDir});
}

void CarPlayerActor::Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection,
                             float damage, DamageType damageType, float force, ForceMode applyForceMode)
{
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = GetPlayerPosition(),
         .hitDir = explosionDirection});
    if (IsContainsParentId(id))
        vehicle.body->GetRigidBody().AddForceAt(explosionDirection * force * Info().explosionForceMultiplier,
                                                closestPoint, applyForceMode);
}

// Crashes

void CarPlayerActor::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (!IsContainsParentId(ownerID) || collision.contacts.empty() || run.isThrownOut)
        return;
    crashEffects.Show(otherID, collision, *vfxManager, *soundManager);
    Rigidbody& body = vehicle.body->GetRigidBody();
    if (propManager->IsContainsParentId(otherID))
        body.SetAngularVelocity({}); // small things don't spin the car

    ReportRamming(otherID);

    run.isThrownOut = VehicleUtils::NeedDropToRagdoll(collision, Info(), *vehicle.body);
    float damage = crashEffects.CountSpeed(otherID, ImpactSpeed(collision));
    if (run.isThrownOut)
        damage = std::min(damage, 0.9f * GetVehicleHP()); // so that he neither burns with it nor pays for its repair
    if (damage > CarDamageMinSpeedForDamage)
        DamageVehicle(damage, true);
    if (run.isThrownOut)
        body.ForgetHits();
}

// Death

void CarPlayerActor::PlayerDie()
{
    DrivingActor::PlayerDie();
    if (HasVehicle())
        vehicle.body->GetSeats().front().Open(true);
    vehicleIkController.StopIkControl(0.0f);
}
