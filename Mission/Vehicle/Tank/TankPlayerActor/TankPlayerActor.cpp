#include "Mission/Vehicle/Tank/TankPlayerActor/TankPlayerActor.h"

#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/IRadioManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/GPS/IGpsManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/TankUI/ITankUIController.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/GetOutFromCarPlayerActor/IGetOutFromCarPlayerActor.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

static const ComponentClass<TankPlayerActor> componentClass{"TankPlayerActor", Singleton};

namespace
{
constexpr float TankDriverMsecToKmh = 3.6f;
constexpr float DefaultAccelerationLimit = 0.5f;
constexpr float FrontBlockAngle = 140.0f; // degrees from the nose, beyond which it backs up
constexpr float HullBlockAngle = 100.0f;  // the same for a stick that turns with the hull
constexpr float SteerBlindArea = 0.1f;
constexpr float CrushDamagePerSpeed = 30.0f;         // for each metre a second
constexpr float TankDriverIKWeightSmoothTime = 0.5f; // seconds
}

TankPlayerActor::TankPlayerActor() = default;
TankPlayerActor::~TankPlayerActor() = default;

void TankPlayerActor::PostResolved()
{
    ReadPreference();
    canvasManager->AddListener<PauseDeactivateEvent>(this, &TankPlayerActor::OnPlayOn);
}

void TankPlayerActor::ReadPreference()
{
    isSteeredFromCamera = preferenceManager->LoadValue("IsTankInputsAboutCameraKey", true);
}

// Beginning and end

void TankPlayerActor::OnTaken()
{
    LookAtVehicle(CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName, false);
    ListenToMoveInput();
    Listen<PlayerShootEvent>(*shootManager, &TankPlayerActor::OnPlayerShoot);
    vehicleIkController.Init(vehicle.body->GetSeats().front().humanoidIKFollowTargets,
                             playerManager->GetCurrentPlayerPresenter());
    vehicleIkController.StartIKControl(TankDriverIKWeightSmoothTime);
    radioManager->SetActiveRadio(true);
    gpsManager->SetActiveGps(true);
    TakeControls(*tankView);
}

void TankPlayerActor::SetupDefaultActor()
{
    if (IsStopped() || !HasVehicle())
        return;
    Stop();
    getOutFromCarPlayerActor->Play(GiveVehicle(), vehicleIkController);
}

void TankPlayerActor::OnStop()
{
    SpecialVehicleActor::OnStop();
    radioManager->SetActiveRadio(false);
    gpsManager->SetActiveGps(false);
}

void TankPlayerActor::UpdateStatsValues()
{
    if (!HasVehicle())
        return;
    SpecialVehicleActor::UpdateStatsValues();
    speedLimit =
        LerpUnclamped(Info().minSpeedLimit, Info().maxSpeedLimit, statsManager->GetStatValue(StatTypes::CarSpeed));
    throttleLimit = DefaultAccelerationLimit + statsManager->GetStatValue(StatTypes::CarAcceleration);
}

// On the way

void TankPlayerActor::ProcessTrip()
{
    sounds.Process(*soundManager, dynamic_cast<const CarInfo&>(Info()), *drive, VehicleRoot());
    if (ProcessWater(playerManager->GetPlayerTransform().Position(),
                     CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName))
        radioManager->SetActiveRadio(false);
}

void TankPlayerActor::ProcessFixedUpdate()
{
    if (!HasVehicle())
        return;
    Drive();
    VehicleUtils::SetAimGuns(*cameraManager, *vehicle.body, Time::Delta());
    gameStatisticsManager->SendEvent(GameStatisticsType::DriveTank, CoveredDistance());
}

void TankPlayerActor::Drive()
{
    const SceneObject& hull = VehicleRoot();
    const Vector3 nose = hull.Forward().Flat().Normalised();
    const Vector3 ahead = isSteeredFromCamera ? cameraManager->GetGameCameraForward().Flat().Normalised() : nose;
    const Vector3 right{ahead.z, 0.0f, -ahead.x};
    const Vector3 desired = ahead * moveInput.y + right * moveInput.x;

    const float speed = std::abs(Dot(GetPlayerVelocity(), hull.Forward())) * TankDriverMsecToKmh;
    const bool isDriven = !trip.isInWater && !trip.isPlayerDead && speed < speedLimit;
    const float throttle = isDriven ? std::min({throttleLimit, moveInput.Length(), 1.0f}) : 0.0f;
    const float blockAngle = isSteeredFromCamera ? FrontBlockAngle : HullBlockAngle;
    const bool backsUp = std::abs(SignedAngle(nose, desired, Vector3::Up)) > blockAngle;
    const float steer = hull.ToLocalDirection(desired).x;

    drive->vehicleEnv = trip.isInWater ? VehicleEnvironment::Water : VehicleEnvironment::None;
    drive->SetAccel(backsUp ? -throttle : throttle, false);
    drive->SetBrake(drive->Inputs().brake * -Dot(desired, nose)); // as firmly as the stick is pulled
    drive->SetSteer(std::abs(steer) > SteerBlindArea ? steer : 0.0f);
    drive->FixedUpdateProcess();
}

// The hull nods.
void TankPlayerActor::OnPlayerShoot(const PlayerShootEventParametrs& shot)
{
    if (!HasVehicle())
        return;
    for (const SceneObject* muzzle : vehicle.body->GetMainGunsFireTransforms())
        vehicle.body->GetRigidBody().AddTorque(-muzzle->Right() * static_cast<float>(shot.recoilForce),
                                               ForceMode::Impulse);
}

// Answers

bool TankPlayerActor::IsOnGround() const
{
    return drive && drive->Motion().groundedWheels > 0;
}

// What happens to it

void TankPlayerActor::PlayerStepOnJumper(const Vector3& force)
{
    if (HasVehicle())
        ApplyJumperForce(vehicle.status->vehicleID, force);
}

void TankPlayerActor::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (!IsContainsParentId(ownerID) || collision.contacts.empty())
        return;
    SpecialVehicleActor::CollisionEnter(ownerID, otherID, collision);
    for (IVehicleManager* manager : vehicleManagers)
        if (manager->IsContainsParentId(otherID))
            return manager->Hit({.ownerId = otherID,
                                 .otherId = playerManager->GetPlayerID(),
                                 .damage = std::max(0.0f, ImpactSpeed(collision)) * CrushDamagePerSpeed,
                                 .damageType = DamageType::Collision,
                                 .hitPos = collision.contacts.front().point,
                                 .hitDir = -collision.contacts.front().normal});
}

void TankPlayerActor::Explode(int id, int, const Vector3& closestPoint, const Vector3& explosionDirection, float,
                              DamageType, float force, ForceMode applyForceMode)
{
    if (IsContainsParentId(id))
        vehicle.body->GetRigidBody().AddForceAt(explosionDirection * force * Info().explosionForceMultiplier,
                                                closestPoint, applyForceMode);
}
