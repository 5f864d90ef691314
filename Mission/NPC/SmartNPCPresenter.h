#pragma once

#include "Mission/NPC/NPCEnums.h"
#include "Mission/NPC/NPCPresenter.h"

class INPCManager;
class Rigidbody;
class SmartNPCCollisionSensor;

// The body of somebody who acts: moved by physics, with feelers for obstacles.
class SmartNPCPresenter final : public NPCPresenter
{
public:
    void Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
               float freezeAmount) override;
    void DeInit() override;

    Rigidbody* GetRigidbody() const { return npcRigidbody.Get(); }

    // They cost more than all the rest of the body, and only legs need them.
    void SwitchSensors(bool on);

    // Told by the feelers.
    void SensorBlocked(CollisionSensorType sensorType);

    void Describe(Fields& fields) override;

private:
    Ref<Rigidbody> npcRigidbody; // set by designers, as the next
    std::vector<Ref<SmartNPCCollisionSensor>> collisionSensors;

    INPCManager* npcManager = nullptr;
};
