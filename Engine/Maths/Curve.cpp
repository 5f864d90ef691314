/*
 * Builds curves from keys and evaluates them as cubic Hermite pieces. The constructor and MoveKey
 * keep the keys ordered by time, which the binary search in Evaluate needs.
 */
#include "Engine/Maths/Curve.h"

#include <algorithm>
#include <cmath>

Curve::Curve(std::vector<Key> keys) : keys(std::move(keys))
{
    // Stable, so keys at the same time keep their given order and can form a jump.
    std::stable_sort(this->keys.begin(), this->keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue)
{
    const float slope = endTime == startTime ? 0.0f : (endValue - startValue) / (endTime - startTime);
    return Curve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue)
{
    return Curve({{startTime, startValue}, {endTime, endValue}});
}

Curve Curve::Constant(float value)
{
    return Curve({{0.0f, value}});
}

float Curve::Evaluate(float time) const
{
    if (keys.empty())
        return 0.0f;
    // Written as a negation so that NaN also ends here and never reaches the search.
    if (!(time > keys.front().time))
        return keys.front().value;
    if (time >= keys.back().time)
        return keys.back().value;

    // The checks above put time strictly between the first and last key, so next has a neighbour
    // on both sides.
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    const Key& from = next[-1];
    const Key& to = *next;
    if (time == from.time)
        return from.value;
    // An infinite slope makes a step: the value holds until the next key.
    if (std::isinf(from.outSlope) || std::isinf(to.inSlope))
        return from.value;

    // In double, so that a straight line meets the whole numbers on its way: many a value is cut to one.
    const double length = double{to.time} - from.time;
    const double t = (double{time} - from.time) / length;
    const double t2 = t * t;
    const double t3 = t2 * t;
    // With flat slopes from 0 to 1, t = 0.25 gives 3 * 0.0625 - 2 * 0.015625 = 0.15625.
    return static_cast<float>((2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.outSlope +
                              (3 * t2 - 2 * t3) * to.value + (t3 - t2) * length * to.inSlope);
}

int Curve::MoveKey(int index, const Key& key)
{
    keys.erase(keys.begin() + index);
    const auto place =
        std::upper_bound(keys.begin(), keys.end(), key.time, [](float t, const Key& other) { return t < other.time; });
    return static_cast<int>(keys.insert(place, key) - keys.begin());
}
