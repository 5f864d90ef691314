#pragma once

#include "Engine/Maths/Vector.h"

// A rotation. Euler angles are in degrees, applied about z, then x, then y.
struct Quaternion
{
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 1.0f;

    static const Quaternion Identity;

    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(const Vector3& angles) { return Euler(angles.x, angles.y, angles.z); }
    static Quaternion AngleAxis(float degrees, const Vector3& axis);

    // Forward along direction, up as near to `up` as possible. Identity for a zero direction.
    static Quaternion LookRotation(const Vector3& direction, const Vector3& up = Vector3::Up);

    // The shortest turn from one direction to the other.
    static Quaternion FromTo(const Vector3& from, const Vector3& to);

    static Quaternion FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward);

    // Each angle in [0, 360).
    Vector3 EulerAngles() const;

    Quaternion Inverse() const { return {-x, -y, -z, w}; }

    // Identity for four zeros.
    Quaternion Normalised() const;

    Vector3 Right() const { return *this * Vector3::Right; }
    Vector3 Up() const { return *this * Vector3::Up; }
    Vector3 Forward() const { return *this * Vector3::Forward; }

    // Applies b, then a.
    friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b)
    {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }

    friend constexpr Vector3 operator*(const Quaternion& q, const Vector3& v)
    {
        const Vector3 axis{q.x, q.y, q.z};
        const Vector3 twice = Cross(axis, v) * 2.0f;
        return v + twice * q.w + Cross(axis, twice);
    }

    // True for the same rotation within rounding.
    friend bool operator==(const Quaternion& a, const Quaternion& b);
};

inline constexpr Quaternion Quaternion::Identity{0.0f, 0.0f, 0.0f, 1.0f};

constexpr float Dot(const Quaternion& a, const Quaternion& b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
}

// Without the allowance for rounding that == makes.
constexpr bool AreIdentical(const Quaternion& a, const Quaternion& b)
{
    return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
}

// In degrees; rotations nearer than rounding have an angle of 0.
float Angle(const Quaternion& a, const Quaternion& b);

// Both go the shorter way round, with t limited to 0..1. Lerp is cheaper, Slerp turns at an even speed.
Quaternion Lerp(const Quaternion& from, const Quaternion& to, float t);
Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t);

// Turns by at most maxDegrees; arrives exactly.
Quaternion TurnTowards(const Quaternion& current, const Quaternion& target, float maxDegrees);
