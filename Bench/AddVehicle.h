/*
 * Makes a vehicle's status from its database entry, fills it, seats the driver and only then hands
 * it to the manager. The manager is a parameter, so the same steps serve traffic, police and
 * helicopters.
 */
#pragma once

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Engine/Maths/Random.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

// A vehicle with somebody at the wheel, which stays in the world.
inline void AddVehicle(IVehicleManager& manager, const char* name, const std::string& driver, const Vector3& position,
                       const Quaternion& rotation)
{
    // Shared by all calls and seeded once, so vehicles can differ from one another while the same
    // sequence of calls draws the same numbers.
    static RandomGenerator random{1};
    SceneContext& services = SceneContext::Instance();
    const auto& database = services.GetBean<IDatabaseManager>();
    auto& ids = services.GetBean<IRuntimeGeneratorID>();
    const auto& info = database.GetInfo<VehicleInfo>(name);
    const std::shared_ptr<VehicleStatus> status = NewVehicle::Make(info);
    NewVehicle::Fill(*status, info, position, rotation, database, ids, random);
    // A pointer and a count: the one string is passed as a crew of one.
    NewVehicle::AddCrew(*status, {&driver, 1}, database, ids);
    status->removableInactiveSector = false;
    manager.AddVehicleControl(status);
}
