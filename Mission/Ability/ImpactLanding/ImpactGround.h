#pragma once

#include "Engine/Objects/Layers.h"

#include <optional>

struct Vector3;

// How far below these feet something would stop a falling player, also two edges on which he would stand astride; in
// metres, up to five. A trigger is no ground, and hides what is below.
std::optional<float> DistanceToImpact(const Vector3& feet, LayerMask groundLayers);

// The same for where the fall ends: past a single edge, off which he slides.
std::optional<float> DistanceToImpactEnd(const Vector3& feet, LayerMask groundLayers);
