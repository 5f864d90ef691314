/*
 * Turns a rotation back towards the middle position once it passes the limit.
 */
#include "Common/Weapon/RotateLimiter.h"

bool RotateLimiter::ClampRotation(const Quaternion& root, Quaternion& rotation) const
{
    const Quaternion middle = root * middleRotation;
    const float limit = static_cast<float>(changedLimit.value_or(yLimit));
    const float angle = Angle(middle, rotation);
    if (angle <= limit)
        return false;
    // At 60 degrees with a limit of 40, two thirds of the turn remain.
    rotation = Lerp(middle, rotation, limit / angle);
    return std::abs(DeltaAngle(middle.EulerAngles().y, rotation.EulerAngles().y)) > limit * 0.5f;
}
