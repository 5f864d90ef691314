#pragma once

#include "Engine/Objects/SceneObject.h"

#include <functional>
#include <vector>

class Animator;

// A crate on parachutes, one at each corner of its top.
class VehicleDeliveryBox final : public Component
{
public:
    // Closed, around something of this size.
    void Init(const Vector3& dimensions);

    // The action comes when the box has vanished.
    void Open(std::function<void()> action);

    void PhysicsStep() override;
    void Describe(Fields& fields) override;

private:
    void SetTrigger(int trigger);

    // Set by designers
    Ref<SceneObject> boxObject; // a metre long, wide and high
    std::vector<Ref<SceneObject>> parachuteObjects;
    std::vector<Ref<Animator>> animators;
    float openAnimationTime = 1.4f; // seconds

    float openTimer = 0.0f; // seconds left
    std::function<void()> afterOpenAction;
};
