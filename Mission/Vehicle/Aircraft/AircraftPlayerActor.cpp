/*
 * Flies an aircraft for the player by passing the sticks, the speed limits and the heading on to
 * the flight model of the vehicle held. Taking the vehicle sets the heading, starts the engine
 * sound and hands over the controls. During the trip the sound follows the engine force. When the
 * vehicle is destroyed, the player is put outside first and goes on as a ragdoll.
 */
#include "Mission/Vehicle/Aircraft/AircraftPlayerActor.h"

#include "Global/Stats/IStatsManager.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/AircraftUI/IAircraftView.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Vehicle/Aircraft/AircraftInfo.h"
#include "Mission/Vehicle/Aircraft/IAircraftPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"

static const ComponentClass<AircraftPlayerActor> componentClass{"AircraftPlayerActor", Singleton};

// Null without a vehicle or without a model. A body that is no aircraft presenter makes the
// reference cast throw std::bad_cast.
AircraftVehicleParent* AircraftPlayerActor::FlightModel() const
{
    return HasVehicle() ? dynamic_cast<IAircraftPresenter&>(*vehicle.body).GetAircraftVehicle() : nullptr;
}

void AircraftPlayerActor::OnTaken()
{
    FlyingActor::OnTaken();
    LookAtVehicle(CameraBehaviourNames::ThirdPersonCarCameraName, false);
    // The flight model keeps angles of its own, so it has to start from where the vehicle points
    // now.
    FlightModel()->SetEulerAngles(VehicleRoot().EulerAngles());
    soundID = AircraftUtils::PlayBladeSound(*soundManager, dynamic_cast<const AircraftInfo&>(Info()).engineSound,
                                            VehicleRoot());
    TakeControls(*aircraftView);
}

void AircraftPlayerActor::UpdateStatsValues()
{
    // Without a vehicle there are no limits to read and no flight model to set.
    if (!HasVehicle())
        return;
    FlyingActor::UpdateStatsValues();
    const float skill = Clamp01(statsManager->GetStatValue(StatTypes::CarSpeed));
    // The skill moves the speed between the limits of the vehicle: with limits 40 and 100, a skill
    // of 0.5 gives 70. Clamping keeps a larger stat from exceeding the upper limit.
    FlightModel()->SetMoveValues(Lerp(Info().minSpeedLimit, Info().maxSpeedLimit, skill));
}

// On the way

void AircraftPlayerActor::Fly(const Sticks& sticks)
{
    // The input goes in before the step, so that this step already uses it.
    FlightModel()->SetInput(sticks.aside, sticks.up, sticks.ahead);
    FlightModel()->FixedUpdateProcess();
}

void AircraftPlayerActor::ProcessTrip()
{
    // The share of the greatest force that the engine gives now: 30 of 120 is 0.25.
    AircraftUtils::SoundProcess(*soundManager, soundID, FlightModel()->engineForce / FlightModel()->GetMaxForce());
    ProcessWater(GetPlayerPosition(), CameraBehaviourNames::ThirdPersonCarCameraName);
}

void AircraftPlayerActor::StopSounds()
{
    // The ID is forgotten in the same step, so that a sound already stopped isn't addressed again.
    soundManager->Stop(std::exchange(soundID, -1));
}

// Answers

bool AircraftPlayerActor::IsOnGround() const
{
    const AircraftVehicleParent* flight = FlightModel();
    return flight && flight->IsOnGround();
}

GameStatisticsType AircraftPlayerActor::TravelType() const
{
    return GameStatisticsType::DrivePlane;
}

// What happens to it

bool AircraftPlayerActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    // When the base refuses, the flight model stays as it was.
    if (!FlyingActor::TeleportPlayer(pos, rot, isForceTeleport))
        return false;
    FlightModel()->SetupVehicle(&vehicle.body->GetRigidBody()); // it lands there, and its wheels touch other ground
    FlightModel()->SetEulerAngles(rot.EulerAngles());
    return true;
}

void AircraftPlayerActor::DestroyVehicle()
{
    // The player has to be out and detached before TakeRecord gives the vehicle away. Death is
    // reported last, after the ragdoll has been told to take over.
    PutPlayerOutside();
    DetachPlayer();
    destroyedVehiclesManager->DestroyVehicle(TakeRecord());
    GoOnAs(*ragdollPlayerActor);
    playerManager->CallDie();
}
