#pragma once

#include "Engine/Maths/Vector.h"

#include <cstdint>
#include <vector>

class Collider;

// What a navigation mesh is made of: the surfaces of colliders.
struct NavGeometry
{
    // Upright boxes are solid: nobody goes inside.
    struct Solid
    {
        Vector3 corners[4]; // seen from above
        float bottom;
        float top;
        uint32_t isRough; // one may go on it, but better not: ways lead round it where they can
    };
    static_assert(sizeof(Solid) == 15 * sizeof(float), "the digest reads all bytes: none may be left to chance");

    // Only what lies between these, seen from above, becomes part of the mesh.
    Vector3 low = -Vector3::One * 1e6f;
    Vector3 high = Vector3::One * 1e6f;

    std::vector<Vector3> points;
    std::vector<int> triangles;    // three points each, clockwise when seen from outside
    std::vector<uint8_t> isGround; // of each triangle: whether one may go there
    std::vector<Solid> solids;

    void Add(const Collider& collider, bool mayBeGround, bool isRough);

    // Differs when anything differs.
    uint64_t Digest() const;
};

// Digests text and numbers in pieces. Not for secrets.
uint64_t Digest(const void* data, size_t size, uint64_t start = 14695981039346656037u);
