#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"

// Notes in the log when its object has gone or turned far enough from where it was.
class MoveWatch final : public Component
{
public:
    void Describe(Fields& fields) override;
    void Started() override;
    void Frame() override;

private:
    float distance = 1.0f; // metres
    float angle = 10.0f;   // degrees

    Vector3 position;
    Quaternion rotation;
};
