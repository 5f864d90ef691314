/*
 * Turns, limits, projects and smooths vectors on top of the scalar helpers. Slerp and TurnTowards
 * handle direction and length apart: a quaternion does a share of the turn, then the length is
 * scaled. Both fall back to a straight line when either vector is too short to have a direction.
 * The angle functions share one helper that takes care of rounding and tiny lengths.
 */
#include "Engine/Maths/Vector.h"

#include "Engine/Maths/Quaternion.h"

namespace
{
float AngleFromLengths(float dot, float lengthProduct)
{
    if (lengthProduct < 1e-15f)
        return 0.0f;
    // Rounding can push the quotient just past 1, where acos gives not-a-number.
    return std::acos(std::clamp(dot / lengthProduct, -1.0f, 1.0f)) * RadiansToDegrees;
}
}

Vector3 Slerp(const Vector3& from, const Vector3& to, float t)
{
    // Limited here because LerpUnclamped below does not do it.
    t = Clamp01(t);
    const float fromLength = from.Length();
    const float toLength = to.Length();
    if (fromLength <= ShortestDirection || toLength <= ShortestDirection)
        return Lerp(from, to, t);
    const Quaternion turn = Slerp(Quaternion::Identity, Quaternion::FromTo(from, to), t);
    // The unit direction is turned first and then given its length: halfway from length 1 to
    // length 3 it is 2.
    return turn * (from / fromLength) * LerpUnclamped(fromLength, toLength, t);
}

Vector3 MoveTowards(const Vector3& current, const Vector3& target, float maxStep)
{
    const Vector3 way = target - current;
    const float distance = way.Length();
    // The check for 0 matters when maxStep is negative, which moves away from the target and would
    // otherwise divide by zero.
    if (distance <= maxStep || distance == 0.0f)
        return target;
    return current + way * (maxStep / distance);
}

Vector3 TurnTowards(const Vector3& current, const Vector3& target, float maxDegrees, float maxLengthChange)
{
    const float currentLength = current.Length();
    const float targetLength = target.Length();
    if (currentLength <= ShortestDirection || targetLength <= ShortestDirection)
        return MoveTowards(current, target, maxLengthChange);
    const float length = MoveTowards(currentLength, targetLength, maxLengthChange);
    const float angle = Angle(current, target);
    // Returning here also keeps an angle of 0 out of the division below. With 90 degrees to go and
    // 30 allowed, the share of the turn is 1/3.
    if (angle <= maxDegrees)
        return target * (length / targetLength);
    const Quaternion turn = Slerp(Quaternion::Identity, Quaternion::FromTo(current, target), maxDegrees / angle);
    return turn * current * (length / currentLength);
}

Vector2 ClampLength(Vector2 value, float maxLength)
{
    const float squared = value.SquaredLength();
    // Comparing squares saves the root for vectors that are short enough. maxLength must not be
    // negative: its square hides the sign, and the scaling would reverse the vector.
    return squared > maxLength * maxLength ? value * (maxLength / std::sqrt(squared)) : value;
}

Vector3 ClampLength(const Vector3& value, float maxLength)
{
    const float squared = value.SquaredLength();
    return squared > maxLength * maxLength ? value * (maxLength / std::sqrt(squared)) : value;
}

float Angle(const Vector3& a, const Vector3& b)
{
    // One root of the product replaces the two roots of the separate lengths.
    return AngleFromLengths(Dot(a, b), std::sqrt(a.SquaredLength() * b.SquaredLength()));
}

float Angle(Vector2 a, Vector2 b)
{
    return AngleFromLengths(Dot(a, b), std::sqrt(a.SquaredLength() * b.SquaredLength()));
}

float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis)
{
    // Sign counts 0 as positive, so exactly opposite vectors, whose cross product is zero, give
    // 180 and not 0.
    return Angle(from, to) * Sign(Dot(axis, Cross(from, to)));
}

Vector3 Project(const Vector3& value, const Vector3& direction)
{
    const float squared = direction.SquaredLength();
    // Dividing by the squared length lets direction have any length: (3, 4, 0) on (2, 0, 0) is 2 *
    // 6 / 4 = 3 along x.
    return squared < 1e-15f ? Vector3::Zero : direction * (Dot(value, direction) / squared);
}

Vector3 ProjectOnPlane(const Vector3& value, const Vector3& normal)
{
    return value - Project(value, normal);
}

Vector3 Reflect(const Vector3& value, const Vector3& normal)
{
    // The normal must have length 1, as nothing is divided here: (1, -1, 0) on Up becomes (1, 1,
    // 0).
    return value - normal * (2.0f * Dot(value, normal));
}

Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime, float delta,
                   float maxSpeed)
{
    // Each axis is a spring of its own, so maxSpeed applies to each component and not to the
    // length of the velocity.
    return {SmoothDamp(current.x, target.x, velocity.x, smoothTime, delta, maxSpeed),
            SmoothDamp(current.y, target.y, velocity.y, smoothTime, delta, maxSpeed),
            SmoothDamp(current.z, target.z, velocity.z, smoothTime, delta, maxSpeed)};
}
