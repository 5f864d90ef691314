#include "Mission/Player/PlayerCollisionSensor.h"

#include "Engine/Physics/Collider.h"
#include "Mission/Player/ComplexPlayerPresenter.h"

static const ComponentClass<PlayerCollisionSensor> componentClass{"PlayerCollisionSensor"};

void PlayerCollisionSensor::Describe(Fields& fields)
{
    fields("playerPresenter", playerPresenter)("sensorType", sensorType);
}

void PlayerCollisionSensor::TriggerStayed(Collider& collider)
{
    if (!collider.IsTrigger() && !collider.Object().IsBelow(playerPresenter->Object()))
        playerPresenter->CollisionSensorBlocked(sensorType, collider);
}
