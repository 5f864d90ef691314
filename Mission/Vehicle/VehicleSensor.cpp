#include "Mission/Vehicle/VehicleSensor.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"

static const ComponentClass<VehicleSensor> componentClass{"VehicleSensor"};

void VehicleSensor::Describe(Fields& fields)
{
    Required(fields)("trigger", trigger);
    fields("ignoresWhatDrivesOn", ignoresWhatDrivesOn);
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
    if (!other.IsTrigger() && !(ignoresWhatDrivesOn && DrivesOn(other)))
        isBlocked = true;
}

bool VehicleSensor::DrivesOn(const Collider& other) const
{
    constexpr float slowest = 3.0f; // metres a second
    const Rigidbody* otherBody = other.Body();
    const Rigidbody* ownBody = trigger->Body();
    if (!otherBody || !ownBody)
        return false;
    const Vector3 forward = Object().Forward();
    const float otherSpeed = Dot(otherBody->Velocity(), forward);
    return otherSpeed > slowest && otherSpeed > Dot(ownBody->Velocity(), forward) - 1.0f;
}
