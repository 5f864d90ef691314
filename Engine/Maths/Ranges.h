#pragma once

#include "Engine/Maths/Random.h"
#include "Engine/Maths/Scalar.h"

// Two ends that designers set, to draw from. Both belong to the range.
struct RangedFloat
{
    float minValue = 0.0f;
    float maxValue = 0.0f;

    float Random() const { return ::Random::Range(minValue, maxValue); }
    float Random(RandomGenerator& generator) const { return generator.Range(minValue, maxValue); }

    bool InRange(float value) const
    {
        return (value > minValue || NearlyEqual(value, minValue)) && (value < maxValue || NearlyEqual(value, maxValue));
    }
};

// The same with whole numbers. The upper end is never drawn.
struct RangedInt
{
    int minValue = 0;
    int maxValue = 0;

    int Random() const { return ::Random::Range(minValue, maxValue); }
    int Random(RandomGenerator& generator) const { return generator.Range(minValue, maxValue); }

    bool InRange(float value) const { return value >= minValue && value <= maxValue; }

    void Describe(auto& fields) { fields("minValue", minValue)("maxValue", maxValue); }
};
