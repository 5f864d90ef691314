#pragma once

#include "Engine/Maths/Vector.h"

#include <span>
#include <vector>

// The point of a line from start to end that is nearest to a point.
Vector3 ProjectPointLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineEnd);
float DistancePointLine(const Vector3& point, const Vector3& lineStart, const Vector3& lineEnd);

// Rounds the corners of a line through at least 3 points: a quadratic curve around each inner point, with so many
// points (at least 2), the last of which the next curve repeats. Curves meet on the edges between the inner points:
// near the first point of an edge for a small deflection (0..1), near the second for a large one.
std::vector<Vector3> GenerateBezierLine(std::span<const Vector3> points, int smoothPointsCount, float deflection);
