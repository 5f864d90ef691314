#include "Mission/NPC/SmartNPCCollisionSensor.h"

#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Collider.h"
#include "Mission/NPC/SmartNPCPresenter.h"

static const ComponentClass<SmartNPCCollisionSensor> componentClass{"SmartNPCCollisionSensor"};

void SmartNPCCollisionSensor::Describe(Fields& fields)
{
    fields("sensorType", sensorType);
    Required(fields)("presenterReciever", presenterReciever);
}

void SmartNPCCollisionSensor::TriggerStayed(Collider& collider)
{
    if (!collider.IsTrigger() && !collider.Object().IsBelow(presenterReciever->Object()))
        presenterReciever->SensorBlocked(sensorType);
}
