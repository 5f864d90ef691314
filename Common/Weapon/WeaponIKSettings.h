#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Fields.h"
#include "Engine/Maths/Curve.h"
#include "Engine/Objects/SceneObject.h"

// How far a weapon may turn away from its middle position.
struct RotateLimiter
{
    Quaternion middleRotation;
    int yLimit = 0; // degrees

    void Describe(Fields& fields) { fields("middleRotation", middleRotation)("yLimit", yLimit); }
};

// How the player's arms hold a weapon.
struct WeaponIKSettings
{
    HumanBone ikParent = HumanBone::Hips; // carries the points that the hands reach for
    RotateLimiter rotationLimiter;
    Ref<SceneObject> ikPointsPrefab; // has WeaponIKPoints
    float ikRecoilShift = 0.1f;
    Curve reloadLeftHandIKWeightCurve; // by the time since the reload began
    Curve scatterIKWeightCurve;        // by the time since the shot

    void Describe(Fields& fields)
    {
        fields("ikParent", ikParent)("rotationLimiter", rotationLimiter)("ikPointsPrefab", ikPointsPrefab)(
            "ikRecoilShift", ikRecoilShift)("reloadLeftHandIKWeightCurve",
                                            reloadLeftHandIKWeightCurve)("scatterIKWeightCurve", scatterIKWeightCurve);
    }
};
