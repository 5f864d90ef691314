#pragma once

#include "Mission/Vehicle/VehicleModelHelper.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"

class AircraftModelHelper final : public VehicleModelHelper
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    Ref<AircraftVehicleParent> vehicle;
    // The colliders of one that is flown, and fewer for all others.
    Ref<SceneObject> complexBody;
    Ref<SceneObject> simpleBody;
};
