#pragma once

#include "Mission/Vehicle/VehicleModelHelper.h"

class CarVehicleParent;

class CarModelHelper : public VehicleModelHelper
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    Ref<CarVehicleParent> vehicle;
    Ref<SceneObject> wayPointDetector; // what an AI driver steers to its way
    // The colliders of a car that is driven, and fewer for all others.
    Ref<SceneObject> complexBody;
    Ref<SceneObject> simpleBody;
    VehiclePart backLights;
};
