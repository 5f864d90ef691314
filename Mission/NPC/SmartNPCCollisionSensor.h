#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/NPC/NPCEnums.h"

class SmartNPCPresenter;

// A trigger volume beside a body that feels for obstacles.
class SmartNPCCollisionSensor final : public Component
{
public:
    void Describe(Fields& fields) override;
    void TriggerStayed(Collider& collider) override;

    // Set by designers
    CollisionSensorType sensorType = CollisionSensorType::Front;
    Ref<SmartNPCPresenter> presenterReciever;
};
