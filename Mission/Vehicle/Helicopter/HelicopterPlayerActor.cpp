#include "Mission/Vehicle/Helicopter/HelicopterPlayerActor.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Stats/IStatsManager.h"
#include "Mission/AirUI/IAirView.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/AlongEnds.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/Helicopter/HelicopterInfo.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

static const ComponentClass<HelicopterPlayerActor> componentClass{"HelicopterPlayerActor", Singleton};

// Radians, within which shots leave.
constexpr float XMaxAngle = 1.0471976f;
constexpr float YMaxAngle = 0.7853982f;

HelicopterVehicleParent* HelicopterPlayerActor::FlightModel() const
{
    return HasVehicle() ? dynamic_cast<IHelicopterPresenter&>(*vehicle.body).GetHelicopterVehicle() : nullptr;
}

void HelicopterPlayerActor::OnTaken()
{
    FlyingActor::OnTaken();
    LookAtVehicle(CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName, false);
    FlightModel()->engineOn = true;
    TakeControls(*helicopterView);
    shootManager->SetBoundAngels(XMaxAngle, YMaxAngle);
}

void HelicopterPlayerActor::UpdateStatsValues()
{
    if (!HasVehicle())
        return;
    FlyingActor::UpdateStatsValues();
    FlightModel()->UpdateMoveParameters(statsManager->GetStatValue(StatTypes::CarSpeed));
}

// On the way

void HelicopterPlayerActor::Fly(const Sticks& sticks)
{
    FlightModel()->SetInput({.xInput = sticks.aside,
                             .yInput = sticks.up,
                             .zInput = sticks.ahead,
                             .camPos = cameraManager->GetGameCameraPosition()});
    FlightModel()->FixedUpdateProcess();

    constexpr float slowDownTime = 1.0f;   // seconds
    constexpr float distanceToEnds = 9.0f; // metres, more than its tail reaches
    constexpr float lowHeight = 1.0f;      // metres; there it keeps no distance, or it would slide over the ground
    Rigidbody& body = vehicle.body->GetRigidBody();
    const Vector3& place = body.Object().Position();
    const bool isLow = Physics::Raycast(place + Vector3::Up * 0.1f, -Vector3::Up, lowHeight,
                                        playerManager->GetGroundedLayerMask(), Triggers::Ignored);
    body.SetVelocity(AlongEnds(place, body.Velocity(), slowDownTime, isLow ? 0.0f : distanceToEnds));
}

void HelicopterPlayerActor::ProcessTrip()
{
    const bool drowns = ProcessWater(GetPlayerPosition(), CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName);
    ToggleShootButtons(!drowns);
    if (!HasVehicle())
        return;
    if (drowns || IsInWater())
        vehicle.body->GetRigidBody().SetUsesGravity(true); // no rotor carries it any more
    if (drowns)
        return StopSounds();
    int& sound = vehicle.status->engineSoundID;
    if (sound == -1)
        sound = HelicopterUtils::PlayBladeSound(*soundManager, dynamic_cast<const HelicopterInfo&>(Info()).bladeSound,
                                                VehicleRoot());
    HelicopterUtils::SoundProcess(*soundManager, sound, FlightModel()->engineForce);
}

void HelicopterPlayerActor::ToggleShootButtons(bool areUsable)
{
    helicopterView->MainShootButtonToggle(areUsable && trip.info->mainGunAvailable);
    helicopterView->SecondShootButtonToggle(areUsable && trip.info->secondGunAvailable);
}

// Whoever gets the helicopter next hears it still.
void HelicopterPlayerActor::StopSounds()
{
    if (HasVehicle())
        soundManager->Stop(std::exchange(vehicle.status->engineSoundID, -1));
}

// Answers

bool HelicopterPlayerActor::IsOnGround() const
{
    const HelicopterVehicleParent* flight = FlightModel();
    return flight && !flight->IsEngineReady();
}

GameStatisticsType HelicopterPlayerActor::TravelType() const
{
    return GameStatisticsType::DriveHelicopter;
}

void HelicopterPlayerActor::Explode(int id, int initiatorID, const Vector3& closestPoint,
                                    const Vector3& explosionDirection, float damage, DamageType damageType, float force,
                                    ForceMode applyForceMode)
{
    Hit({.ownerId = id,
         .otherId = initiatorID,
         .damage = damage,
         .damageType = damageType,
         .hitPos = closestPoint,
         .hitDir = explosionDirection});
    if (IsContainsParentId(id))
        vehicle.body->GetRigidBody().AddForceAt(explosionDirection * force * Info().explosionForceMultiplier,
                                                closestPoint, applyForceMode);
}
