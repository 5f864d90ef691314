/*
 * Gives an NPC presenter a physics body and a set of obstacle sensors. Setup frees the rigidbody
 * and switches the sensors on, and DeInit switches them off. In between, a sensor's report goes
 * through SensorBlocked to the NPC manager that Setup fetched, so Setup has to run first.
 */
#include "Mission/NPC/SmartNPCPresenter.h"

#include "Bindero/Core/BinderoContext.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/SmartNPCCollisionSensor.h"

static const ComponentClass<SmartNPCPresenter> componentClass{"SmartNPCPresenter"};

void SmartNPCPresenter::Describe(Fields& fields)
{
    NPCPresenter::Describe(fields);
    Required(fields)("npcRigidbody", npcRigidbody);
    fields("collisionSensors", collisionSensors);
}

void SmartNPCPresenter::Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
                              float freezeAmount)
{
    NPCPresenter::Setup(context, npcModel, modelAvatar, npcId, freezeAmount);
    npcManager = &context.GetBean<INPCManager>();
    npcRigidbody->SetKinematic(false);
    // Both velocities start from zero, so that motion left from an earlier use cannot carry over.
    npcRigidbody->SetVelocity({});
    npcRigidbody->SetAngularVelocity({});
    SwitchSensors(true);
}

void SmartNPCPresenter::DeInit()
{
    SwitchSensors(false);
    NPCPresenter::DeInit();
}

void SmartNPCPresenter::SwitchSensors(bool on)
{
    for (const auto& sensor : collisionSensors)
        sensor->Object().SetActive(on);
}

void SmartNPCPresenter::SensorBlocked(CollisionSensorType sensorType)
{
    npcManager->PresenterSensorBlocked(*this, sensorType);
}
