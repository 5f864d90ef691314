#pragma once

#include "Engine/Maths/Vector.h"

#include <array>
#include <cstdint>

// What holds everywhere in the world of colliders; set in Content/Physics.json.
struct PhysicsSettings
{
    PhysicsSettings();

    // Fails with a DataError.
    static PhysicsSettings Load();

    Vector3 gravity{0.0f, -9.81f, 0.0f}; // metres a second squared

    // For each layer the bits of those that it touches.
    std::array<uint32_t, 32> collidingLayers;

    bool DoTouch(int layer, int otherLayer) const { return collidingLayers[layer & 31] >> (otherLayer & 31) & 1; }
};
