#pragma once

#include "Bindero/Core/IBean.h"

#include <memory>

class SceneObject;
class VehicleStatus;

// The wrecks that lie in the streets.
class IDestroyedVehiclesManager : public virtual IBean
{
public:
    // Puts a wreck where the vehicle was. Save the vehicle's pose in its record first.
    virtual SceneObject& DestroyVehicle(std::shared_ptr<VehicleStatus> status) = 0;
};
