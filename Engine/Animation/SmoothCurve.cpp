/*
 * Sorts keys by time and gives each a slope made from the straight lines to its neighbours.
 */
#include "Engine/Animation/SmoothCurve.h"

#include <algorithm>

namespace
{
float Secant(const Curve::Key& from, const Curve::Key& to)
{
    // Two keys at the same time count as flat, which avoids a division by zero.
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0.0f;
}

// Flat at a turning point, else the harmonic mean of both sides.
float Slope(float before, float after)
{
    // Slopes 1 and 3 give 2 * 3 / 4 = 1.5, nearer the gentler one. The sign test also keeps the
    // sum from being zero.
    return before * after <= 0.0f ? 0.0f : 2.0f * before * after / (before + after);
}
}

Curve SmoothCurve(std::vector<Curve::Key> keys, bool isLoop)
{
    std::stable_sort(keys.begin(), keys.end(), [](const auto& a, const auto& b) { return a.time < b.time; });
    const size_t last = keys.size() - 1;
    if (keys.size() < 2)
        return Curve(std::move(keys));

    for (size_t i = 1; i < last; ++i)
        keys[i].inSlope = keys[i].outSlope = Slope(Secant(keys[i - 1], keys[i]), Secant(keys[i], keys[i + 1]));
    const float first = Secant(keys[0], keys[1]);
    const float end = Secant(keys[last - 1], keys[last]);
    // In a loop the last stretch comes just before the first.
    const float joined = Slope(end, first);
    keys[0].inSlope = keys[0].outSlope = isLoop ? joined : first;
    keys[last].inSlope = keys[last].outSlope = isLoop ? joined : end;
    return Curve(std::move(keys));
}
