#pragma once

#include "Engine/Picture/LineRenderer.h"

// A ribbon along the way that its object has come, thinning out behind it.
class TrailRenderer final : public LineRenderer
{
public:
    // Forgets the way so far, such as after a jump to another place.
    void Clear();

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void LateFrame() override;

private:
    float seconds = 0.5f;      // how long a point remains
    float minDistance = 0.1f;  // metres between points
    std::vector<double> times; // when the object was at each of the points; the newest first
};
