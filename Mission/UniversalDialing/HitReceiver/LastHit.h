/*
 * Holds one hit at a time: SetHit replaces every field together, so a reader finds no mix of two
 * hits.
 */
#pragma once

#include "Mission/UniversalDialing/HitReceiver/HitParams.h"

#include <limits>

// The latest hit that somebody took.
class LastHit
{
public:
    void SetHit(float newDamage, float newTime, const Vector3& newPosition, const Vector3& newDirection,
                DamageType newType)
    {
        isHit = true;
        damage = newDamage;
        time = newTime;
        hitPosition = newPosition;
        hitDirection = newDirection;
        damageType = newType;
    }

    // False until the first hit.
    bool IsHit() const { return isHit; }

    float damage = 0.0f;
    // The lowest float instead of 0, so that before the first hit the time since it comes out huge
    // and not small.
    float time = std::numeric_limits<float>::lowest(); // game time
    Vector3 hitPosition;
    Vector3 hitDirection;
    DamageType damageType = DamageType::Simple;

private:
    bool isHit = false;
};
