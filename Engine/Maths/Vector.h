/*
 * Provides the float vectors the maths code and its users work with: plain values whose short
 * operations are inline, many of them usable in constant expressions. Longer operations are only
 * declared here. Three comparisons differ in strictness: == and IsZero allow for rounding,
 * AreIdentical does not. ShortestDirection is the common limit below which a vector counts as
 * having no direction, and Normalised then gives zero instead of dividing.
 */
#pragma once

#include "Engine/Maths/Scalar.h"

// The world is x right, y up, z forward: left-handed, in metres.

struct Vector2
{
    float x = 0.0f;
    float y = 0.0f;

    // Only declared here, since a type is incomplete inside its own definition; the values follow
    // below the struct.
    static const Vector2 Zero;
    static const Vector2 One;

    // Equal within rounding: a distance below 0.00001.
    friend bool operator==(Vector2 a, Vector2 b) { return (a - b).SquaredLength() < 1e-10f; }

    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Vector2 operator*(float s, Vector2 a) { return a * s; }
    // Multiplies component by component; Dot gives the scalar product.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    // Does not check for 0, which gives infinity or not-a-number. Callers test the length first,
    // as Normalised does.
    friend constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
    // The assigning forms go through the binary ones, so a change to those reaches both.
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    Vector2& operator*=(float s) { return *this = *this * s; }

    // Enough for comparing lengths, without the cost of a root.
    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    // Zero when the vector is too short. The body stands further down because it needs
    // ShortestDirection.
    Vector2 Normalised() const;
};

// Being inline, the constant may be defined in a header that many sources include.
inline constexpr Vector2 Vector2::Zero{0.0f, 0.0f};
inline constexpr Vector2 Vector2::One{1.0f, 1.0f};

struct Vector3
{
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;

    static const Vector3 Zero;
    static const Vector3 One;
    // Unit vectors along the world's axes; Cross(Right, Up) is Forward.
    static const Vector3 Right;
    static const Vector3 Up;
    static const Vector3 Forward;

    // Equal within rounding: a distance below 0.00001.
    friend bool operator==(const Vector3& a, const Vector3& b) { return (a - b).SquaredLength() < 1e-10f; }

    friend constexpr Vector3 operator+(const Vector3& a, const Vector3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(const Vector3& a, const Vector3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator-(const Vector3& a) { return {-a.x, -a.y, -a.z}; }
    friend constexpr Vector3 operator*(const Vector3& a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend constexpr Vector3 operator*(float s, const Vector3& a) { return a * s; }
    // Component by component, as for scaling each axis by its own factor.
    friend constexpr Vector3 operator*(const Vector3& a, const Vector3& b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend constexpr Vector3 operator/(const Vector3& a, float s) { return {a.x / s, a.y / s, a.z / s}; }
    Vector3& operator+=(const Vector3& b) { return *this = *this + b; }
    Vector3& operator-=(const Vector3& b) { return *this = *this - b; }
    Vector3& operator*=(float s) { return *this = *this * s; }

    // 0 is x and 1 is y; every other index gives z, without a range check.
    float operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
    // Refers into this vector, so the reference lasts only as long as the vector does.
    float& operator[](int axis) { return axis == 0 ? x : axis == 1 ? y : z; }

    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }

    // Zero when the vector is too short to have a direction.
    Vector3 Normalised() const;

    // The limit is on the square: a length below 0.00001, the same allowance that == makes.
    bool IsZero() const { return SquaredLength() < 1e-10f; }
    // Worth asking before storing a position from outside: comparisons with not-a-number are
    // false, so later distance checks would quietly go wrong.
    bool IsFinite() const { return std::isfinite(x) && std::isfinite(y) && std::isfinite(z); }

    // The same with y = 0.
    constexpr Vector3 Flat() const { return {x, 0.0f, z}; }
};

inline constexpr Vector3 Vector3::Zero{0.0f, 0.0f, 0.0f};
inline constexpr Vector3 Vector3::One{1.0f, 1.0f, 1.0f};
inline constexpr Vector3 Vector3::Right{1.0f, 0.0f, 0.0f};
inline constexpr Vector3 Vector3::Up{0.0f, 1.0f, 0.0f};
inline constexpr Vector3 Vector3::Forward{0.0f, 0.0f, 1.0f};

// Below this length a vector has no direction.
constexpr float ShortestDirection = 1e-5f;

inline Vector2 Vector2::Normalised() const
{
    const float length = Length();
    // A length that is not-a-number fails the comparison too and gives Zero.
    return length > ShortestDirection ? *this / length : Zero;
}
inline Vector3 Vector3::Normalised() const
{
    const float length = Length();
    // (0, 3, 4) has length 5 and becomes (0, 0.6, 0.8).
    return length > ShortestDirection ? *this / length : Zero;
}

// Holds four numbers only; it has no arithmetic of its own.
struct Vector4
{
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 0.0f;
};

// Positive when the vectors point less than 90 degrees apart, 0 at a right angle, and the cosine
// of the angle when both have length 1.
constexpr float Dot(Vector2 a, Vector2 b)
{
    return a.x * b.x + a.y * b.y;
}
constexpr float Dot(const Vector3& a, const Vector3& b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
// At right angles to both vectors, and zero when they are parallel. Swapping the arguments
// reverses the result: Cross(Up, Forward) is Right, Cross(Forward, Up) is -Right.
constexpr Vector3 Cross(const Vector3& a, const Vector3& b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

// Without the allowance for rounding that == makes.
constexpr bool AreIdentical(const Vector3& a, const Vector3& b)
{
    // Not-a-number differs even from itself here, while 0 and -0 are the same.
    return a.x == b.x && a.y == b.y && a.z == b.z;
}

inline float Distance(const Vector3& a, const Vector3& b)
{
    return (a - b).Length();
}
inline float Distance(Vector2 a, Vector2 b)
{
    return (a - b).Length();
}
// To be compared with the square of a limit, not with the limit itself.
constexpr float SquaredDistance(const Vector3& a, const Vector3& b)
{
    return (a - b).SquaredLength();
}

constexpr Vector2 Lerp(Vector2 from, Vector2 to, float t)
{
    // Past either end the result stays at that end: from 2 to 6, a t of 0.25 gives 3 and a t of 5
    // gives 6.
    return from + (to - from) * Clamp01(t);
}
constexpr Vector3 Lerp(const Vector3& from, const Vector3& to, float t)
{
    return from + (to - from) * Clamp01(t);
}

// Turns from one direction to the other while the length changes evenly.
Vector3 Slerp(const Vector3& from, const Vector3& to, float t);

// Never passes the target: within maxStep it returns the target itself.
Vector3 MoveTowards(const Vector3& current, const Vector3& target, float maxStep);

// Turns current towards target by at most maxDegrees and changes its length by at most maxLengthChange.
Vector3 TurnTowards(const Vector3& current, const Vector3& target, float maxDegrees, float maxLengthChange);

// Shortens to maxLength and keeps the direction; shorter vectors come back unchanged.
Vector2 ClampLength(Vector2 value, float maxLength);
Vector3 ClampLength(const Vector3& value, float maxLength);

// In degrees, 0..180; 0 when a vector is too short to have a direction.
float Angle(const Vector3& a, const Vector3& b);
// Without a sign, so it does not tell which way round the turn goes.
float Angle(Vector2 a, Vector2 b);

// In degrees, -180..180; positive for a turn that an axis pointing at the viewer shows as clockwise.
float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis);

// The part of value along direction, whose length does not matter; zero when direction is nearly
// zero.
Vector3 Project(const Vector3& value, const Vector3& direction);

// The value itself when the normal is nearly zero.
Vector3 ProjectOnPlane(const Vector3& value, const Vector3& normal);

// Mirrors value at the plane across normal, which must have length 1.
Vector3 Reflect(const Vector3& value, const Vector3& normal);

// The caller keeps velocity between calls and passes the same variable each time, since each step
// reads and updates it.
Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime, float delta,
                   float maxSpeed = INFINITY);

// Works per component, so the result may equal neither argument: (1, 5, 0) and (3, 2, 0) give (1,
// 2, 0). Bounds builds its corners this way.
constexpr Vector3 Min(const Vector3& a, const Vector3& b)
{
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)};
}
constexpr Vector3 Max(const Vector3& a, const Vector3& b)
{
    return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)};
}
