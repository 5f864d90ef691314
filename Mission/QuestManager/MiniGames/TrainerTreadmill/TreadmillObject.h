#pragma once

#include "Engine/Objects/SceneObject.h"
#include "Mission/QuestManager/MiniGames/IMiniGameObject.h"
#include "Mission/QuestManager/MiniGames/MiniGameContainer.h"

class TreadmillObject final : public Component, public ITreadmillObject
{
public:
    Vector3 Position() const override { return Object().Position(); }
    Vector3 RunPosition() const override { return runPosition->Position(); }
    Quaternion RunRotation() const override { return runPosition->Rotation(); }
    void Describe(Fields& fields) override { fields("runPosition", runPosition); }

private:
    Ref<SceneObject> runPosition; // set by designers
};

class TreadmillContainer final : public MiniGameContainer<TreadmillObject>
{
};
