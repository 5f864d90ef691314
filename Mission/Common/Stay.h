#pragma once

#include "Engine/Maths/Vector.h"

#include <optional>

// Tells whether somebody stays where he is, however he trembles or swings there.
class Stay
{
public:
    // Whether he has got no farther than so many metres for more than so many seconds. Whoever falls gets farther than
    // the usual ones, even at the top of a jump. To be asked in each frame or physics step.
    bool Lasts(const Vector3& position, float radius = 0.25f, double seconds = 1.2);

private:
    std::optional<Vector3> place; // where it began
    double startTime = 0.0;
};
