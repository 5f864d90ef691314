#include "Mission/Vehicle/SpecialVehicleActor.h"

#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

SpecialVehicleActor::SpecialVehicleActor() = default;
SpecialVehicleActor::~SpecialVehicleActor() = default;

void SpecialVehicleActor::Describe(Fields& fields)
{
    DrivingActor::Describe(fields);
    fields("complexPresenterPrefab", complexPresenterPrefab);
}

void SpecialVehicleActor::Play(int vehicleId)
{
    if (!specialVehicleManager->IsContainsParentId(vehicleId))
        return defaultPlayerActor->Play();
    Board(MakeBody(specialVehicleManager->RemoveVehicleControl(vehicleId), *complexPresenterPrefab));
}

void SpecialVehicleActor::Board(const PlayersVehicle& newVehicle)
{
    BeginTrip(newVehicle);
    HoldBody();
    SeatPlayer();
    Listen(InputType::Interact, &SpecialVehicleActor::InteractInput);
    OnTaken();
}

void SpecialVehicleActor::HoldBody()
{
    auto& player = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    player.ShowWeapon(false);
    std::vector<Collider*> colliders;
    player.GetPlayerColliders(colliders, true);
    HoldPlayer(colliders);
}

void SpecialVehicleActor::InteractInput(float value)
{
    if (value == 1.0f && !trip.isPlayerDead)
        SetupDefaultActor();
}

bool SpecialVehicleActor::IsCanShoot() const
{
    return HasVehicle() && (Info().mainGunAvailable || Info().secondGunAvailable);
}
