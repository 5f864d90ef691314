#pragma once

#include "Mission/NPC/NPCPresenter.h"

// The body of somebody who waits, or strolls through the streets.
class DummyNPCPresenter final : public NPCPresenter
{
public:
    // Whoever moves the body puts it where it wants to feel for obstacles.
    SceneObject* GetForwardTrafficSensor() const { return sensorForward.Get(); }

    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> sensorForward;
};
