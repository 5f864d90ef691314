#pragma once

#include "Mission/Vehicle/VehicleModelHelper.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

class HelicopterModelHelper final : public VehicleModelHelper
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    Ref<HelicopterVehicleParent> vehicle;
    // The colliders of one that is flown, and fewer for all others.
    Ref<SceneObject> complexBody;
    Ref<SceneObject> simpleBody;
};
