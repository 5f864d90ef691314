#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

constexpr float Pi = 3.14159265358979f;
constexpr float DegreesToRadians = Pi / 180.0f;
constexpr float RadiansToDegrees = 180.0f / Pi;

// True when two floats differ by rounding alone.
bool NearlyEqual(float a, float b);

constexpr float Clamp01(float value)
{
    return value < 0.0f ? 0.0f : value > 1.0f ? 1.0f : value;
}
constexpr float LerpUnclamped(float from, float to, float t)
{
    return from + (to - from) * t;
}
constexpr float Lerp(float from, float to, float t)
{
    return LerpUnclamped(from, to, Clamp01(t));
}

// The share of the remaining way to go in a frame of this length, so that Lerp gets equally far at any frame rate.
float ShareInFrame(float shareInSixtieth, float delta);

// Where value lies between from and to, limited to 0..1; 0 when both are equal.
constexpr float InverseLerp(float from, float to, float value)
{
    return from == to ? 0.0f : Clamp01((value - from) / (to - from));
}

// Where value lies between from1 and to1, as the same place between from2 and to2. Not limited to them.
constexpr float Remap(float value, float from1, float to1, float from2, float to2)
{
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

// Like Lerp, but slow at both ends.
float SmoothStep(float from, float to, float t);

// A step towards target by at most maxStep; arrives exactly.
float MoveTowards(float current, float target, float maxStep);

// The value wrapped into [0, length).
float Repeat(float value, float length);

// Runs from 0 to length and back.
float PingPong(float value, float length);

// The difference between two angles in degrees, the shorter way round: -180..180.
float DeltaAngle(float from, float to);

float LerpAngle(float from, float to, float t);

// A critically damped spring. Velocity is kept by the caller between calls. A smoothing time of 0 goes straight
// to the target, a delta of 0 leaves the value.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float delta,
                 float maxSpeed = INFINITY);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float delta,
                      float maxSpeed = INFINITY);

// 0 counts as positive.
constexpr float Sign(float value)
{
    return value >= 0.0f ? 1.0f : -1.0f;
}

// 0 has no sign.
constexpr float SignOrZero(float value)
{
    return value > 0.0f ? 1.0f : value < 0.0f ? -1.0f : 0.0f;
}

// To the nearest whole number, halves to the even one, whatever the rounding mode.
double RoundHalfToEven(double value);

// The same as an integer; out of range ends at the limits, not-a-number is 0.
int32_t RoundToInt(double value);

// Cuts the fraction off; out of range ends at the limits, not-a-number is 0.
int32_t TruncateToInt(double value);
