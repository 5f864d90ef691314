#pragma once

#include "Engine/Data/FieldTypes.h"

class ICameraManager;

// Whether the player can see something that stands there, as tall as a car or a child. What lies behind a house can't
// be seen.
bool IsInSight(const Vector3& place, const ICameraManager& cameraManager, LayerMask houses);
