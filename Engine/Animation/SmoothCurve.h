#pragma once

#include "Engine/Maths/Curve.h"

// Joins points by a smooth curve that never swings beyond them. A loop leaves its last point, which should equal the
// first, in the direction in which it leaves the first.
Curve SmoothCurve(std::vector<Curve::Key> keys, bool isLoop);
