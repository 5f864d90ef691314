#pragma once

#include "Engine/Objects/ComponentClass.h"

// What a pickup looks like: turns round and round.
class PickupObject final : public Component
{
public:
    // Once a frame.
    void Rotate();

    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> rotatePivot; // set by designers, as the next
    float rotateSpeed = 90.0f;    // degrees a second
};
