#include "Mission/Vehicle/Car/CarPlayerActor/CarPlayerActor.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/RangeWeaponInfo.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/IRadioManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CarUI/ICarUIController.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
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
constexpr float DriverIKWeightSmoothTime = 0.5f; // seconds
constexpr float BackOffSpeed = -0.5f;            // km/h
constexpr float DrivingBoundAngle = 0.17453294f; // radians; within which shots leave
constexpr float WeaponBoundAngle = 0.1f;
constexpr float StandingSpeed = 0.5f; // metres a second; from there the brake drives backwards

constexpr int driverHasWeaponHash = AnimatorHash(VehicleAnimatorNames::HasWeaponAnimationStateName);
constexpr int backOffHash = AnimatorHash(VehicleAnimatorNames::BackOffAimName);
constexpr int sideAimHash = AnimatorHash(VehicleAnimatorNames::SideAimName);
constexpr int forwardAimHash = AnimatorHash(VehicleAnimatorNames::ForwardAimName);
constexpr int rechargeHash = AnimatorHash(VehicleAnimatorNames::ReloadAnimationStateName);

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
    TakeWeaponAlong();
    SetupBounds();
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
    run.yAxis = std::clamp(value, -run.throttleLimit, run.throttleLimit);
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
    Drive();
    CountDistance();
    VehicleUtils::SetAimGuns(*cameraManager, *vehicle.body, Time::Delta());
}

float CarPlayerActor::Throttle() const
{
    if (trip.isInWater || trip.isPlayerDead || !questManager->IsCarAccelerationAllowed())
        return 0.0f;
    const bool pushesOn = (run.yAxis < 0.0f) == (run.speed < 0.0f);
    return std::abs(run.speed) >= run.speedLimit && pushesOn ? 0.0f : run.yAxis;
}

void CarPlayerActor::Drive()
{
    const Vector3 forward = VehicleRoot().Forward();
    const float forwardSpeed = Dot(vehicle.body->GetRigidBody().Velocity(), forward);
    run.speed = forwardSpeed * DriverMsecToKmh;
    drive->vehicleEnv = trip.isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;

    const bool backsOff = run.speed < BackOffSpeed;
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetBool(backOffHash, backsOff);
    const bool hasTwoWheels =
        Info().prototype == VehiclePrototype::Moto || Info().prototype == VehiclePrototype::Bicycle;
    const bool leans = !hasTwoWheels || (drive->Motion().groundedWheels > 0 && !drive->Motion().reversing);
    if (hasTwoWheels)
        vehicleIkController.FreeLegs(backsOff);

    run.isOnHold &= run.yAxis == 0.0f;
    drive->SetAccel(Throttle(), run.isOnHold || (forwardSpeed > StandingSpeed && run.yAxis < 0.0f));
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
    ProcessAim();
    jumpAsideVehicleController.ProcessUpdate();
    if (ProcessWater(GetPlayerPosition(), CameraBehaviourNames::ThirdPersonCarCameraName))
        radioManager->SetActiveRadio(false);
}

// The weapon in hand

void CarPlayerActor::TakeWeaponAlong()
{
    const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo());
    if (weapon && weapon->canShootFromCar)
        ApplyWeapon(inventoryManager->GetCurrentWeapon());
    else
        playerManager->GetCurrentPlayerPresenter().ShowWeapon(false);
}

void CarPlayerActor::ApplyWeapon(const IWeapon* weapon)
{
    run.hasRangeWeapon = weapon && weapon->canShootFromCar;
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    player.GetAnimator().SetBool(driverHasWeaponHash, run.hasRangeWeapon);
    const auto* rangeWeapon = dynamic_cast<const IRangeWeapon*>(weapon);
    if (rangeWeapon)
    {
        vehicleIkController.SetRangeWeaponConfig(*rangeWeapon);
        player.ShowWeapon(run.hasRangeWeapon);
        shootManager->SetBoundAngels(WeaponBoundAngle, WeaponBoundAngle);
    }
    carView->CrossHairToggle(rangeWeapon && run.hasRangeWeapon);
    carView->MainShootButtonToggle(rangeWeapon && run.hasRangeWeapon);
    shootManager->SetAimShoot(rangeWeapon != nullptr);
}

void CarPlayerActor::OnWeaponChanged(const InventoryEventParametrs& parametrs)
{
    ApplyWeapon(parametrs.weaponParametrs.newCurrentWeapon);
    soundManager->Play("Weapon/ChooseGun", playerManager->GetPlayerTransform(), 1.0f);
}

void CarPlayerActor::OnReloadStarted(const InventoryEventParametrs&)
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(rechargeHash);
    if (const auto* weapon = dynamic_cast<const RangeWeaponInfo*>(inventoryManager->GetCurrentWeaponInfo()))
        soundManager->Play(weapon->rechargeSound, playerManager->GetPlayerTransform(), 1.0f);
}

void CarPlayerActor::OnReloadEnded(const InventoryEventParametrs&)
{
    playerManager->GetCurrentPlayerPresenter().GetAnimator().ResetTrigger(rechargeHash);
}

void CarPlayerActor::UpdateAim(float value)
{
    run.isAimed = value > 0.0f && run.hasRangeWeapon;
    if (run.isAimed)
        vehicleIkController.PlayerStartShooting();
    else
        vehicleIkController.PlayerStopShooting();
}

// Shots begin outside the car.
void CarPlayerActor::SetupBounds()
{
    const Vector3& size = Info().vehicleDimensions;
    const Vector3 centre = playerManager->GetPlayerTransform().ToLocalPoint(trip.root->Position());
    shootManager->SetBoundVolume(Bounds::FromSize(centre + Vector3::Up * (size.y * 0.5f), size));
    shootManager->SetBoundAngels(DrivingBoundAngle, DrivingBoundAngle);
}

// One can't aim far back over the own shoulder, and not straight back at all.
static Vector3 WithinReach(Vector3 direction)
{
    constexpr float farthestBack = -0.5f; // the cosine of 120 degrees
    constexpr float leastAside = 0.5f;
    const float length = direction.Flat().Length();
    if (length <= 0.0f || direction.z >= 0.0f)
        return direction;
    Vector3 level = direction.Flat() / length;
    level.z = std::max(level.z, farthestBack);
    level.x = std::copysign(std::clamp(std::abs(level.x), leastAside, 1.0f), level.x);
    level = level.Normalised() * length;
    return {level.x, direction.y, level.z};
}

void CarPlayerActor::ProcessAim()
{
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    const SceneObject& body = player.GetTransform();
    Vector3 direction = body.Forward();
    if (run.isAimed && cameraManager->IsCurrentModeForPlayer())
    {
        Vector3 head;
        Quaternion rotation;
        player.GetBodyPartPosRot(HumanBone::Head, head, rotation);
        const ShotResult shot = shootManager->MakePreshot(head, cameraManager->GetGameCameraForward(), false);
        direction = (shot.hitPosition - head).Normalised();
    }
    const Vector3 local = WithinReach(body.Rotation().Inverse() * direction);
    vehicleIkController.SetPlayerLookAtDirection(body.Rotation() * local);
    player.GetAnimator().SetFloat(sideAimHash, local.x);
    player.GetAnimator().SetFloat(forwardAimHash, local.z);
}

// Answers

Vector3 CarPlayerActor::GetNPCTargetOffset() const
{
    if (!HasVehicle())
        return {};
    const VehicleSit& seat = vehicle.body->GetSeats().front();
    return seat.damageCheckSitPosition->Position() + Vector3::Up * (seat.damageCheckCylinderHeight * 0.5f) -
           GetPlayerPosition();
}

bool CarPlayerActor::IsOnGround() const
{
    return drive && drive->Motion().groundedWheels > 0;
}

bool CarPlayerActor::IsCanShoot() const
{
    if (!HasVehicle())
        return false;
    const IWeapon* weapon = inventoryManager->GetCurrentWeapon();
    return Info().mainGunAvailable || Info().secondGunAvailable || (weapon && weapon->canShootFromCar);
}
