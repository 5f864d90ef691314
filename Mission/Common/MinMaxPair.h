#pragma once

#include "Engine/Maths/Ranges.h"

// A range that also keeps values between its ends.
struct MinMaxPair : RangedFloat
{
    float Clamp(float value) const { return value < minValue ? minValue : value > maxValue ? maxValue : value; }
};
