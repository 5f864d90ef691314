#pragma once

#include "Engine/Maths/Vector.h"

class ICameraManager;

// How far from the edge of the screen markers stick, in pixels.
constexpr float MarkerEdgeOffset = 45.0f;

// Where on the screen a marker for a place in the world stands, in pixels. What is not seen, or too near the edge, is
// shown on a line near the edge, in its direction.
Vector3 FindMarkerPosition(const ICameraManager& camera, const Vector3& target);
