#pragma once

#include "Mission/CarAutopilot/CarAutopilotController.h"
#include "Mission/SmartCars/Behaviour/CarBehaviourController.h"
#include "Mission/Vehicle/VehicleCrew.h"
#include "Mission/Vehicle/VehicleHolder.h"
#include "Mission/Vehicle/Weapon/VehicleWeaponController.h"

#include <memory>
#include <optional>

class CarInfo;
class CarVehicleParent;
class IComplexCarPresenter;

// How the crew leaves a car.
enum class NpcEjectFromCarType
{
    None = 0,
    GoOut = 1,
    JumpOut = 2
};

// All that belongs to one car while the smart car manager has it. It stays where it is in memory.
struct CarContainer : HeldVehicle
{
    IComplexCarPresenter* presenter = nullptr; // the view
    CarVehicleParent* vehicleParent = nullptr; // drives the body
    std::unique_ptr<CarAutopilotController> autopilot;
    std::unique_ptr<CarBehaviourController> behaviourController;
    std::optional<VehicleWeaponController> weaponController; // of cars with a main gun

    // By seat, as in the record. A seat without anybody to be seen is free.
    VehicleCrew crew;
    float ejectProgress = -1.0f; // seconds that the crew has been leaving, -1 until it begins
    NpcEjectFromCarType ejectType = NpcEjectFromCarType::None;
};
