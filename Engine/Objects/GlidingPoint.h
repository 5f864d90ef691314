#pragma once

#include "Engine/Maths/Vector.h"

// Where the picture shows a place that moves in physics steps but is told in frames, such as that of a mark over a car.
class GlidingPoint
{
public:
    // Once a frame, with the place after the last step.
    Vector3 Follow(const Vector3& place);

private:
    Vector3 before;
    Vector3 after;
    double lastStep = 0.0;
};
