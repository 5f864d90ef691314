#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Mission/NPC/NPCEnums.h"

class ComplexPlayerPresenter;

// A trigger beside the player's body that notices what is in the way.
class PlayerCollisionSensor final : public Component
{
public:
    void TriggerStayed(Collider& collider) override;

    void Describe(Fields& fields) override;

private:
    Ref<ComplexPlayerPresenter> playerPresenter; // set by designers, as the next
    CollisionSensorType sensorType = CollisionSensorType::Front;
};
