#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Maths/Quaternion.h"

#include <array>
#include <cmath>

// How far the bones of a figure are turned from rest, as a weighted sum to which clips are added.
struct HumanPose
{
    std::array<Quaternion, HumanBoneCount> rotations; // not of length 1
    std::array<float, HumanBoneCount> weights;
    Vector3 hips; // moved from rest, in metres
    float hipsWeight;

    void Clear()
    {
        rotations.fill({0.0f, 0.0f, 0.0f, 0.0f});
        weights.fill(0.0f);
        hips = Vector3::Zero;
        hipsWeight = 0.0f;
    }

    void Add(int bone, const Quaternion& rotation, float weight)
    {
        Quaternion& sum = rotations[bone];
        const float w = std::copysign(weight, Dot(sum, rotation)); // q and -q are the same turn
        sum = {sum.x + rotation.x * w, sum.y + rotation.y * w, sum.z + rotation.z * w, sum.w + rotation.w * w};
        weights[bone] += weight;
    }
};
