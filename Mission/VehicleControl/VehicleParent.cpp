#include "Mission/VehicleControl/VehicleParent.h"

#include "Engine/Physics/Rigidbody.h"

void VehicleParent::SetupVehicle(Rigidbody* newBody)
{
    body = newBody;
    vehicleEnv = VehicleEnvironment::None;
    if (!newBody)
        return;
    newBody->SetVelocity(Vector3::Zero);
    newBody->SetAngularVelocity(Vector3::Zero);
}

float VehicleParent::MaxAbs(std::span<const float> values)
{
    float result = 0.0f;
    for (float value : values)
        if (std::abs(value) > std::abs(result))
            result = value;
    return result;
}
