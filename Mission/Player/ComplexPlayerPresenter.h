#pragma once

#include "Mission/NPC/NPCEnums.h"
#include "Mission/Player/BasePlayerPresenter.h"

#include <array>

class PlayerCollisionSensor;

// A body that moves by itself: on foot, swimming, flying, ...
class ComplexPlayerPresenter final : public BasePlayerPresenter
{
public:
    void Setup(int id, BinderoContext& context, SceneObject& playerObject, Avatar* avatar) override;
    void DeInit() override;

    PlayerModelType UsedModelType() const override { return PlayerModelType::Simple; }
    NavAgent* GetNavMeshAgent() const override { return navMeshAgent.Get(); }
    Rigidbody* GetRigidbody() const override { return playerRigidbody.Get(); }

    // Feelers for what is in the way. Off at first; each stays blocked until the reset.
    void ToggleCollisionSensors(bool status);
    void ResetSensors();
    bool IsSensorBlocked(CollisionSensorType sensorType) const { return SensorOf(sensorType).isBlocked; }
    bool IsSensorBlocked(CollisionSensorType sensorType, Collider*& blocker) const;

    // Told by a sensor.
    void CollisionSensorBlocked(CollisionSensorType sensorType, Collider& collider);

    void Describe(Fields& fields) override;

private:
    struct SensorInfo
    {
        bool isBlocked = false;
        Ref<Collider> blockedCollider;
    };

    const SensorInfo& SensorOf(CollisionSensorType sensorType) const;

    // Set by designers
    Ref<Rigidbody> playerRigidbody;
    Ref<NavAgent> navMeshAgent;
    std::vector<Ref<PlayerCollisionSensor>> collisionSensors;

    std::array<SensorInfo, 3> sensorsInfos; // by CollisionSensorType
};
