#pragma once

#include "Engine/Maths/Vector.h"

#include <cstdint>

// A small, fast generator whose numbers are the same on every machine for the same seed.
class RandomGenerator
{
public:
    explicit RandomGenerator(uint64_t seed = 1) { SetSeed(seed); }

    void SetSeed(uint64_t seed);

    uint32_t Next();

    // In [0, 1).
    double NextDouble();

    // In [low, high); low when the range is empty.
    int Range(int low, int high);

    // In [low, high], both ends included.
    float Range(float low, float high);

private:
    uint64_t state[2];
};

// The generator that the whole game shares. The game seeds it once at its start.
namespace Random
{
RandomGenerator& Shared();

// In [low, high).
int Range(int low, int high);

// In [low, high].
float Range(float low, float high);

// In [0, 1].
float Value();

Vector2 InsideUnitCircle();
Vector3 UnitVector();

// On the level circle around the origin.
Vector3 PointOnCircleEdge(float radius);
}
