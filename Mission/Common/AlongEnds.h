#pragma once

#include "Engine/Maths/Vector.h"

// Where the land or an arena ends in the air nothing is to be seen, so whoever flies there doesn't crash, but slows
// down some seconds before and glides along, some metres away from there.
Vector3 AlongEnds(const Vector3& position, Vector3 velocity, float slowDownTime, float distance);
