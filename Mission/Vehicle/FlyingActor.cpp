#include "Mission/Vehicle/FlyingActor.h"

#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/Water/IWaterManager.h"

void FlyingActor::Describe(Fields& fields)
{
    SpecialVehicleActor::Describe(fields);
    fields("exitObstacleLayers", exitObstacleLayers);
}

void FlyingActor::OnTaken()
{
    up = 0.0f;
    ListenToMoveInput();
    Listen(InputType::VerticalHelicopter, &FlyingActor::OnVerticalInput);
}

void FlyingActor::ProcessFixedUpdate()
{
    if (!HasVehicle())
        return;
    if (!IsInWater())
        Fly(trip.isPlayerDead ? Sticks{} : Sticks{moveInput.x, moveInput.y, up});
    VehicleUtils::SetAimGuns(*cameraManager, *vehicle.body, Time::Delta());
    gameStatisticsManager->SendEvent(TravelType(), CoveredDistance());
}

bool FlyingActor::IsInWater() const
{
    constexpr float waterOffset = 0.3f; // metres
    return waterManager->IsInWater(playerManager->GetPlayerTransform().Position() + Vector3::Up * waterOffset);
}

// Getting out

void FlyingActor::SetupDefaultActor()
{
    if (IsStopped() || !HasVehicle())
        return;
    PutPlayerOutside();
    const Vector3 velocity = GetPlayerVelocity();
    Leave(*defaultPlayerActor);
    playerManager->GetCurrentPlayerPresenter().GetRigidbody()->SetVelocity(velocity);
}

// Through a door, or where there is room.
void FlyingActor::PutPlayerOutside()
{
    exitObstacleChecker.SetCarParams(*vehicle.body, Info().vehicleDimensions);
    const std::optional<int> way = exitObstacleChecker.ChooseDoor(0);
    const CarExitObstacleChecker::Door door = exitObstacleChecker.GetDoor(way.value_or(0));
    playerManager->GetPlayerTransform().SetPose(way ? door.position : exitObstacleChecker.GetFreeAroundExitPoint(),
                                                Quaternion::Euler(0.0f, door.rotation.EulerAngles().y, 0.0f));
}
