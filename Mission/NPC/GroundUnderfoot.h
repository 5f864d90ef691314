#pragma once

#include "Engine/Objects/Layers.h"

#include <string_view>

class PhysicsMaterial;
struct RaycastHit;
struct Vector3;

// Whether somebody whose feet are here stands on something, or nearly. A trigger is no ground, and hides what is below.
bool FindGroundUnderfoot(const Vector3& feet, LayerMask groundLayers, RaycastHit& ground);

// What a foot on it sounds like.
std::string_view FootstepSound(const PhysicsMaterial* ground);
