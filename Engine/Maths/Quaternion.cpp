/*
 * Builds rotations from angles, axes and directions, reads them back as Euler angles and blends
 * between them. A quaternion holds the sine and cosine of half the angle, so angles are halved on
 * the way in and doubled on the way out. Since q and -q are the same rotation, comparing and
 * blending look at the size of the dot product and treat its sign apart. Input without a usable
 * direction ends in Identity.
 */
#include "Engine/Maths/Quaternion.h"

namespace
{
// An absolute dot product above this is the same rotation.
constexpr float SameRotation = 0.999999f;
}

Quaternion Quaternion::Euler(float x, float y, float z)
{
    return AngleAxis(y, Vector3::Up) * AngleAxis(x, Vector3::Right) * AngleAxis(z, Vector3::Forward);
}

Quaternion Quaternion::AngleAxis(float degrees, const Vector3& axis)
{
    const Vector3 unit = axis.Normalised();
    const float half = degrees * DegreesToRadians * 0.5f;
    const float sine = std::sin(half);
    return unit.IsZero() ? Identity : Quaternion{unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion Quaternion::LookRotation(const Vector3& direction, const Vector3& up)
{
    const Vector3 forward = direction.Normalised();
    if (forward.IsZero())
        return Identity;
    // Zero when direction and up are parallel; then the roll is left to FromTo.
    const Vector3 right = Cross(up, forward).Normalised();
    if (right.IsZero())
        return FromTo(Vector3::Forward, forward);
    // Forward and right are unit vectors at a right angle, so their cross product needs no
    // normalising.
    return FromAxes(right, Cross(forward, right), forward);
}

Quaternion Quaternion::FromTo(const Vector3& from, const Vector3& to)
{
    const Vector3 a = from.Normalised();
    const Vector3 b = to.Normalised();
    if (a.IsZero() || b.IsZero())
        return Identity;
    const float dot = Dot(a, b);
    if (dot < -SameRotation)
    {
        // Opposite directions: half a turn about any axis across them.
        Vector3 axis = Cross(Vector3::Up, a);
        // The direction is nearly vertical, so up gives no axis across it, but right does.
        if (axis.SquaredLength() < 1e-6f)
            axis = Cross(Vector3::Right, a);
        return AngleAxis(180.0f, axis);
    }
    const Vector3 axis = Cross(a, b);
    // The cross product is as long as the sine of the angle, and w is 1 plus its cosine;
    // normalising turns this into the half angle. For 90 degrees both are 1 and become 0.707, the
    // sine and cosine of 45.
    return Quaternion{axis.x, axis.y, axis.z, 1.0f + dot}.Normalised();
}

Quaternion Quaternion::FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward)
{
    // The largest of the four components is found first, so that nothing is divided by a small number.
    const float trace = right.x + up.y + forward.z;
    // The trace is 4 * w * w - 1, so here w is above 0.5 and s, which is 4 * w, above 2. In the
    // branches below, s is four times x, y or z in the same way.
    if (trace > 0.0f)
    {
        const float s = std::sqrt(trace + 1.0f) * 2.0f;
        return {(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, 0.25f * s};
    }
    if (right.x > up.y && right.x > forward.z)
    {
        const float s = std::sqrt(1.0f + right.x - up.y - forward.z) * 2.0f;
        return {0.25f * s, (up.x + right.y) / s, (forward.x + right.z) / s, (up.z - forward.y) / s};
    }
    if (up.y > forward.z)
    {
        const float s = std::sqrt(1.0f + up.y - right.x - forward.z) * 2.0f;
        return {(up.x + right.y) / s, 0.25f * s, (forward.y + up.z) / s, (forward.x - right.z) / s};
    }
    const float s = std::sqrt(1.0f + forward.z - right.x - up.y) * 2.0f;
    return {(forward.x + right.z) / s, (forward.y + up.z) / s, 0.25f * s, (right.y - up.x) / s};
}

Vector3 Quaternion::EulerAngles() const
{
    const Vector3 forward = Forward();
    // Rounding can carry the value past 1, where asin gives NaN.
    const float sineOfPitch = std::clamp(-forward.y, -1.0f, 1.0f);
    Vector3 angles;
    // Reached within about 0.26 degrees of the vertical, where forward.x and forward.z are too
    // small to tell the yaw.
    if (std::abs(sineOfPitch) > 0.99999f)
    {
        // Looking straight up or down: yaw and roll turn about the same axis, all of it is told as yaw.
        const Vector3 right = Right();
        angles = {std::asin(sineOfPitch), std::atan2(-right.z, right.x), 0.0f};
    }
    else
    {
        // Right().y and Up().y are the sine and cosine of the roll, both times the cosine of the
        // pitch, which cancels out in atan2.
        angles = {std::asin(sineOfPitch), std::atan2(forward.x, forward.z), std::atan2(Right().y, Up().y)};
    }
    angles *= RadiansToDegrees;
    for (int axis = 0; axis < 3; ++axis)
    {
        if (angles[axis] < 0.0f)
            angles[axis] += 360.0f;
        // A tiny negative angle plus 360 rounds to 360 itself, which is outside the range.
        if (angles[axis] >= 360.0f)
            angles[axis] = 0.0f;
    }
    return angles;
}

Quaternion Quaternion::Normalised() const
{
    const float length = std::sqrt(Dot(*this, *this));
    return length > 1e-5f ? Quaternion{x / length, y / length, z / length, w / length} : Identity;
}

bool operator==(const Quaternion& a, const Quaternion& b)
{
    return std::abs(Dot(a, b)) > SameRotation;
}

float Angle(const Quaternion& a, const Quaternion& b)
{
    const float dot = std::min(std::abs(Dot(a, b)), 1.0f);
    // The limit corresponds to about 0.16 degrees.
    return dot > SameRotation ? 0.0f : std::acos(dot) * 2.0f * RadiansToDegrees;
}

Quaternion Lerp(const Quaternion& from, const Quaternion& to, float t)
{
    t = Clamp01(t);
    // A negative dot product means that the target is written with the opposite sign; turning it
    // round gives the shorter way.
    const float side = Dot(from, to) < 0.0f ? -t : t;
    const float rest = 1.0f - t;
    return Quaternion{from.x * rest + to.x * side, from.y * rest + to.y * side, from.z * rest + to.z * side,
                      from.w * rest + to.w * side}
        .Normalised();
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t)
{
    const float dot = Dot(from, to);
    const float cosine = std::abs(dot);
    // Below about 3.6 degrees the sine used as divisor nears 0, and a straight blend is as good.
    if (cosine > 0.9995f)
        return Lerp(from, to, t);
    t = Clamp01(t);
    const float angle = std::acos(cosine);
    const float a = std::sin((1.0f - t) * angle) / std::sin(angle);
    const float b = std::sin(t * angle) / std::sin(angle) * (dot < 0.0f ? -1.0f : 1.0f);
    return {from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b};
}

Quaternion TurnTowards(const Quaternion& current, const Quaternion& target, float maxDegrees)
{
    const float angle = Angle(current, target);
    // Returning the target itself makes the arrival exact. The test for 0 keeps a negative
    // maxDegrees from leading to a division by zero.
    if (angle <= maxDegrees || angle == 0.0f)
        return target;
    // With 20 degrees to go and 5 allowed, t is 0.25.
    return Slerp(current, target, maxDegrees / angle);
}
