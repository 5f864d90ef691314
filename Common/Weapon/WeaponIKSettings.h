#pragma once

#include "Common/Weapon/RotateLimiter.h"
#include "Engine/Animation/HumanBone.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Objects/SceneObject.h"

// How the player's arms hold a weapon.
struct WeaponIKSettings
{
    HumanBone ikParent = HumanBone::Hips; // carries the points that the hands reach for
    RotateLimiter rotationLimiter;
    Ref<SceneObject> ikPointsPrefab; // has WeaponIKPoints
    float ikRecoilShift = 0.1f;
    Curve scatterIKWeightCurve; // by the time since the shot

    void Describe(Fields& fields)
    {
        fields("ikParent", ikParent)("rotationLimiter", rotationLimiter)("ikPointsPrefab", ikPointsPrefab)(
            "ikRecoilShift", ikRecoilShift)("scatterIKWeightCurve", scatterIKWeightCurve);
    }
};
