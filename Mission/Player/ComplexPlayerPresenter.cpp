#include "Mission/Player/ComplexPlayerPresenter.h"

#include "Engine/Navigation/NavAgent.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Player/PlayerCollisionSensor.h"

#include <fmt/format.h>

static const ComponentClass<ComplexPlayerPresenter> componentClass{"ComplexPlayerPresenter", Singleton};

void ComplexPlayerPresenter::Describe(Fields& fields)
{
    BasePlayerPresenter::Describe(fields);
    fields("playerRigidbody", playerRigidbody)("navMeshAgent", navMeshAgent)("collisionSensors", collisionSensors);
}

void ComplexPlayerPresenter::Setup(int id, BinderoContext& context, SceneObject& playerObject, Avatar* avatar)
{
    ToggleCollisionSensors(false);
    if (navMeshAgent)
        navMeshAgent->SetEnabled(false);
    BasePlayerPresenter::Setup(id, context, playerObject, avatar);
}

void ComplexPlayerPresenter::DeInit()
{
    ResetSensors();
    ToggleCollisionSensors(false);
    if (navMeshAgent)
        navMeshAgent->SetEnabled(false);
    BasePlayerPresenter::DeInit();
}

void ComplexPlayerPresenter::ToggleCollisionSensors(bool status)
{
    for (const auto& sensor : collisionSensors)
        sensor->Object().SetActive(status);
}

void ComplexPlayerPresenter::ResetSensors()
{
    sensorsInfos = {};
}

const ComplexPlayerPresenter::SensorInfo& ComplexPlayerPresenter::SensorOf(CollisionSensorType sensorType) const
{
    const auto index = static_cast<size_t>(sensorType);
    if (index >= sensorsInfos.size())
        throw std::runtime_error(fmt::format("Not found sensor for type '{}'", ::ToText(sensorType)));
    return sensorsInfos[index];
}

bool ComplexPlayerPresenter::IsSensorBlocked(CollisionSensorType sensorType, Collider*& blocker) const
{
    const SensorInfo& sensor = SensorOf(sensorType);
    blocker = sensor.blockedCollider.Get();
    return sensor.isBlocked;
}

void ComplexPlayerPresenter::CollisionSensorBlocked(CollisionSensorType sensorType, Collider& collider)
{
    const_cast<SensorInfo&>(SensorOf(sensorType)) = {true, &collider};
}
