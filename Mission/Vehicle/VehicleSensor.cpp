#include "Mission/Vehicle/VehicleSensor.h"

#include "Engine/Physics/Collider.h"

static const ComponentClass<VehicleSensor> componentClass{"VehicleSensor"};

void VehicleSensor::Describe(Fields& fields)
{
    fields("trigger", trigger);
}

void VehicleSensor::SetStartCenterAndSize(const Vector3& center, const Vector3& size)
{
    startCenter = center;
    startSize = size;
    ResetExpand();
}

void VehicleSensor::SetZExpand(float expand)
{
    trigger->SetSize(startSize + Vector3::Forward * expand);
    trigger->SetCentre(startCenter + Vector3::Forward * (expand / 2.0f));
}

void VehicleSensor::TriggerStayed(Collider& other)
{
    if (!other.IsTrigger())
        isBlocked = true;
}
