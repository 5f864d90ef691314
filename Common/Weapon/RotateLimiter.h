#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Maths/Quaternion.h"

#include <optional>

// How far a weapon may turn away from its middle position.
class RotateLimiter
{
public:
    // Turns back what has gone too far. True when that was mostly to the side. The middle turns with the root.
    bool ClampRotation(const Quaternion& root, Quaternion& rotation) const;

    // For a while another limit, in degrees.
    void ChangeCurrentYLimit(int newLimit) { changedLimit = newLimit; }
    void ResetCurrentYLimit() { changedLimit.reset(); }

    void Describe(Fields& fields) { fields("middleRotation", middleRotation)("yLimit", yLimit); }

    Quaternion middleRotation;
    int yLimit = 0; // degrees

private:
    std::optional<int> changedLimit;
};
