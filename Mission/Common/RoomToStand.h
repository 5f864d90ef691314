#pragma once

#include "Engine/Objects/Layers.h"

#include <optional>

struct Vector3;

// Where somebody can be, among what is solid for him.

// False when something solid is in him who stands here. What is lower than his knees doesn't count.
bool HasRoomToStand(const Vector3& feet, LayerMask solid);

// The ground nearest to his hips on which he has room to stand, on this side of all walls and at most so many metres
// below them.
std::optional<Vector3> FindRoomToStand(const Vector3& hips, LayerMask solid, float deepest = 1.5f);

// The same with room to fall and to get up.
std::optional<Vector3> FindRoomToFall(const Vector3& hips, LayerMask solid);
