#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Collider.h"
#include "Mission/Camera/ICameraDummy.h"

// A trigger volume that moves where the camera wants to be and notices what is there.
class CameraDummy : public Component, public ICameraDummy
{
public:
    using ICameraDummy::PostureIsClear;

    CameraPosture GetPosture() const override { return {Object().Position(), Object().Rotation()}; }

    void Created() override;
    void TriggerEntered(Collider& other) override { otherCollider = &other; }
    void TriggerStayed(Collider& other) override { otherCollider = &other; }
    void TriggerExited(Collider& other) override
    {
        if (otherCollider == &other)
            otherCollider = nullptr;
    }

protected:
    // As of the last physics step.
    bool IsTouched() const { return otherCollider.Get() != nullptr; }

private:
    Ref<Collider> otherCollider;
};
