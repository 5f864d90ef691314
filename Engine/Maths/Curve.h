#pragma once

#include <vector>

// A value over time, drawn by hand: keys joined by cubic pieces that leave and reach each key at its slopes.
// Before the first key and after the last one the curve keeps their values.
class Curve
{
public:
    struct Key
    {
        float time = 0.0f;
        float value = 0.0f;
        float inSlope = 0.0f;
        float outSlope = 0.0f;

        bool operator==(const Key&) const = default;
    };

    Curve() = default;
    Curve(std::vector<Key> keys);

    // A straight line between two points.
    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    // Slow at both ends.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);

    static Curve Constant(float value);

    // At a key this is the key's value to the last bit. 0 without keys.
    float Evaluate(float time) const;

    const std::vector<Key>& Keys() const { return keys; }
    float LastTime() const { return keys.empty() ? 0.0f : keys.back().time; }

    // Puts another key in place of one; returns where it stands now, since keys stay ordered by time.
    int MoveKey(int index, const Key& key);

    bool operator==(const Curve&) const = default;

private:
    std::vector<Key> keys;
};
