#pragma once

#include "Mission/Vehicle/IVehicleManager.h"

#include <string_view>

class SceneObject;

// Tanks, helicopters and aircraft that wait for the player.
class ISpecialVehicleManager : public virtual IVehicleManager
{
public:
    // Nothing when the place is taken.
    virtual void SpawnSpecialVehicle(std::string_view vehicleName, SceneObject& spawnPoint) = 0;

    // None when it is not held.
    virtual std::shared_ptr<VehicleStatus> GetSpecialVehicleStatus(int id) const = 0;
};
