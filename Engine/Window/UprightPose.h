#pragma once

#include "Engine/Maths/Quaternion.h"
#include "Engine/Objects/Component.h"

// Moves its object elsewhere in its parent while the screen is higher than wide.
class UprightPose final : public Component
{
public:
    void Describe(Fields& fields) override;
    void SwitchedOn() override { Frame(); }
    void SwitchedOff() override { Turn(false); } // a new language may mirror the wide place meanwhile
    void Frame() override;

private:
    void Turn(bool toUpright);

    Vector3 position;
    Vector3 rotation; // in degrees

    Vector3 widePosition;
    Quaternion wideRotation;
    bool isUpright = false;
};
