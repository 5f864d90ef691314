/*
 * Fits a car that already has a presenter and a status with its steering, behaviour controller and
 * gun, then picks and runs its behaviour. TakeWheel has to come first, because SetBehaviour and
 * Drive dereference what it creates. ChooseBehaviour goes through SetBehaviour, which swaps the
 * graph and the speed limit together. Drive then moves the car one physics step at a time.
 */
#include "Mission/SmartCars/SmartCarDrivers.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Aerostat/AerostatController.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

SmartCarDrivers::SmartCarDrivers() = default;

void SmartCarDrivers::TakeWheel(CarContainer& car) const
{
    // The reference cast throws std::bad_cast when the info is not a CarInfo, before the car has
    // been changed.
    const auto& info = dynamic_cast<const CarInfo&>(*car.status->info);
    car.vehicleParent = car.presenter->GetCarVehicle();
    car.autopilot = std::make_unique<CarAutopilotController>(*car.presenter, info, car.status->overrideSpeedLimit);
    car.behaviourController = std::make_unique<CarBehaviourController>(*context, car);
    Arm(car);
}

void SmartCarDrivers::Arm(CarContainer& car) const
{
    const VehicleInfo& info = *car.status->info;
    const auto* weapon =
        info.mainGunAvailable ? databaseManager->FindInfo<WeaponInfo>(info.mainGunWeaponName) : nullptr;
    // Without a gun, or with a gun name the database does not know, weaponController stays empty,
    // and Drive checks for that.
    if (!weapon)
        return;
    NPCWeaponConfig config;
    config.weapon = weapon;
    car.weaponController.emplace(*car.presenter, *playerManager, *npcShootManager, car.status, config);
    car.weaponController->Init();
}

void SmartCarDrivers::ChooseBehaviour(CarContainer& car) const
{
    // Being lifted outranks having a driver: a crewed car on a balloon gets Aerostat, not its
    // preferred behaviour. With invulnerable NPCs telekinesis alone does not count, just as in
    // SmartCarManager::Grab.
    const VehicleStatus& status = *car.status;
    if (status.aerostatController || (status.isTelekinesisActive && !status.info->invulnerableNPC))
        SetBehaviour(car, CarBehaviourType::Aerostat);
    else if (car.crew.At(0))
        SetBehaviour(car, dynamic_cast<const CarInfo&>(*status.info).preferedBehaviourType);
    else
        SetBehaviour(car, CarBehaviourType::None);
}

CarBehaviour SmartCarDrivers::FindBehaviour(CarBehaviourType type) const
{
    // Graphs built in code win over a designers' entry of the same type.
    if (const CarBehaviourGraph* own = OwnCarBehaviours::Find(type))
        return {type, own};
    const auto behaviour = std::ranges::find(carBehaviours, type, &CarBehaviour::type);
    if (behaviour == carBehaviours.end())
        throw std::runtime_error(fmt::format("Not found behaviour graph with type '{}'", ::ToText(type)));
    return *behaviour;
}

void SmartCarDrivers::SetBehaviour(CarContainer& car, CarBehaviourType type) const
{
    // The lookup may throw, so it comes before the graph or the limit is touched.
    const CarBehaviour behaviour = FindBehaviour(type);
    car.behaviourController->SetBehaviourGraph(behaviour);
    const float ownLimit = car.status->overrideSpeedLimit;
    // A limit of -1 means that the car has none of its own. With -1 and a behaviour limit of 12
    // the autopilot gets 12; with an own limit of 0 it gets 0.
    car.autopilot->SetSpeedLimit(ownLimit > -1.0f ? ownLimit : behaviour.speedLimit);
}

void SmartCarDrivers::Drive(CarContainer& car) const
{
    const VehicleStatus& status = *car.status;
    // Both must hold: enough wheels on the ground, and the pause that Drag wrote into dragStopTime
    // is over.
    const bool canDrive =
        car.vehicleParent->Motion().groundedWheels >= status.MinWheelsToDrive() && status.dragStopTime <= Time::Now();
    car.autopilot->FixedUpdateProcess(
        canDrive, statusEffectManager->IsThisStatusActive(status.vehicleID, StatusEffectType::Freeze));
    car.vehicleParent->FixedUpdateProcess();
    if (car.crew.At(0))
        TrafficUtils::SoundProcess(*soundManager, status.engineSoundID,
                                   car.presenter->GetRigidBody().Velocity().Length());
    else
        soundManager->Stop(std::exchange(car.status->engineSoundID, -1));
    if (status.aerostatController)
        status.aerostatController->ProceedFixedUpdate();
    if (car.weaponController)
        car.weaponController->FixedUpdateProcess();
}
