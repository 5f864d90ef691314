/*
 * Compares, blends, wraps and rounds single numbers. The angle functions rest on Repeat:
 * DeltaAngle finds the shorter way round, and LerpAngle and SmoothDampAngle add it to the current
 * angle. RoundToInt joins RoundHalfToEven and TruncateToInt. SmoothDamp keeps its state in the
 * caller's velocity, which must be handed back on the next call for the same value.
 */
#include "Engine/Maths/Scalar.h"

#include <limits>

bool NearlyEqual(float a, float b)
{
    const float larger = std::max(std::abs(a), std::abs(b));
    // The floor keeps the tolerance above 0, so that 0 still equals 0 under the strict comparison.
    return std::abs(a - b) < std::max(1e-6f * larger, 8.0f * std::numeric_limits<float>::denorm_min());
}

float ShareInFrame(float shareInSixtieth, float delta)
{
    // What remains is multiplied up: a share of 0.1 over two sixtieths leaves 0.81, so 0.19 is
    // covered.
    return 1.0f - std::pow(1.0f - Clamp01(shareInSixtieth), 60.0f * delta);
}

float SmoothStep(float from, float to, float t)
{
    t = Clamp01(t);
    return LerpUnclamped(from, to, t * t * (3.0f - 2.0f * t));
}

float MoveTowards(float current, float target, float maxStep)
{
    if (std::abs(target - current) <= maxStep)
        return target;
    return current + Sign(target - current) * maxStep;
}

float Repeat(float value, float length)
{
    if (length == 0.0f)
        return 0.0f;
    // Also wraps negative values: -10 in 360 gives 350. The clamp catches rounding at the ends.
    return std::clamp(value - std::floor(value / length) * length, 0.0f, length);
}

float PingPong(float value, float length)
{
    // With a length of 3, a value of 4 is 1 past the turn and gives 2.
    return length - std::abs(Repeat(value, length * 2.0f) - length);
}

float DeltaAngle(float from, float to)
{
    const float delta = Repeat(to - from, 360.0f);
    // From 10 to 350 is 340 forwards, so it becomes -20.
    return delta > 180.0f ? delta - 360.0f : delta;
}

float LerpAngle(float from, float to, float t)
{
    return from + DeltaAngle(from, to) * Clamp01(t);
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float delta, float maxSpeed)
{
    if (delta <= 0.0f)
        return current;
    if (smoothTime <= 0.0f)
    {
        velocity = 0.0f;
        return target;
    }

    // The exact spring needs exp(-x); this quotient of polynomials follows it within 0.1 % for the steps of a game.
    const float omega = 2.0f / smoothTime;
    const float x = omega * delta;
    const float decay = 1.0f / (1.0f + x + 0.48f * x * x + 0.235f * x * x * x);

    const float maxChange = maxSpeed * smoothTime;
    // Limiting the distance limits the speed; the spring then pulls towards reachable instead of
    // the far target.
    const float change = std::clamp(current - target, -maxChange, maxChange);
    const float reachable = current - change;
    const float impulse = (velocity + omega * change) * delta;
    velocity = (velocity - omega * impulse) * decay;
    const float result = reachable + (change + impulse) * decay;

    // One comparison serves both directions: rising and above the target, or falling and not above
    // it.
    const bool overshot = (target - current > 0.0f) == (result > target);
    if (overshot)
    {
        velocity = 0.0f;
        return target;
    }
    return result;
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float delta, float maxSpeed)
{
    // The target is unrolled first: from 350 to 10 it is 370, so the result may leave 0..360.
    return SmoothDamp(current, current + DeltaAngle(current, target), velocity, smoothTime, delta, maxSpeed);
}

double RoundHalfToEven(double value)
{
    const double lower = std::floor(value);
    const double fraction = value - lower;
    if (fraction < 0.5)
        return lower;
    if (fraction > 0.5)
        return lower + 1.0;
    // Just exact halves get here: 2.5 stays at 2, while 1.5 goes up to 2.
    return std::fmod(lower, 2.0) == 0.0 ? lower : lower + 1.0;
}

int32_t TruncateToInt(double value)
{
    // Clamp lets NaN through, and converting NaN or a number out of range to an int is undefined.
    if (std::isnan(value))
        return 0;
    constexpr double lowest = std::numeric_limits<int32_t>::min();
    constexpr double highest = std::numeric_limits<int32_t>::max();
    return static_cast<int32_t>(std::clamp(value, lowest, highest));
}

int32_t RoundToInt(double value)
{
    return TruncateToInt(RoundHalfToEven(value));
}
