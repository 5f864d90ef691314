#pragma once

#include "Engine/Objects/SceneObject.h"

#include <span>

class Rigidbody;

// What a vehicle moves in.
enum class VehicleEnvironment
{
    None = 0,
    Water = 1
};

// Drives or flies a vehicle. Stands on the root of its model, and is stepped by whoever holds the vehicle.
class VehicleParent : public Component
{
public:
    // Begins anew with this body, or with none while nobody simulates the vehicle.
    virtual void SetupVehicle(Rigidbody* newBody);

    Rigidbody* VehicleBody() const { return body.Get(); }

    // The element that is farthest from zero, the first of equals; 0 when there is none.
    static float MaxAbs(std::span<const float> values);

    VehicleEnvironment vehicleEnv = VehicleEnvironment::None;

private:
    Ref<Rigidbody> body;
};
