#pragma once

#include "Engine/Maths/Vector.h"

class ICameraManager;

// Where on the screen a marker for a place in the world stands, in pixels. What is not seen, or too near the edge, is
// shown on a line near the edge, in its direction.
Vector3 FindMarkerPosition(const ICameraManager& camera, const Vector3& target);
