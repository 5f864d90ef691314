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

    void SetToRest()
    {
        Clear();
        rotations.fill(Quaternion::Identity);
    }

    void Add(int bone, const Quaternion& rotation, float weight)
    {
        Quaternion& sum = rotations[bone];
        const float w = std::copysign(weight, Dot(sum, rotation)); // q and -q are the same turn
        sum = {sum.x + rotation.x * w, sum.y + rotation.y * w, sum.z + rotation.z * w, sum.w + rotation.w * w};
        weights[bone] += weight;
    }

    // Lays a sum over this pose, as far as it has weight.
    void Cover(const HumanPose& layer, const std::array<bool, HumanBoneCount>& mask, float layerWeight)
    {
        for (int bone = 0; bone < HumanBoneCount; ++bone)
        {
            const float weight = mask[bone] ? layer.weights[bone] * layerWeight : 0.0f;
            if (weight <= 0.0f)
                continue;
            Quaternion& under = rotations[bone];
            const Quaternion& over = layer.rotations[bone]; // its length is that of its weight already
            const float w = std::copysign(layerWeight, Dot(under, over));
            const float rest = 1.0f - weight;
            under = {under.x * rest + over.x * w, under.y * rest + over.y * w, under.z * rest + over.z * w,
                     under.w * rest + over.w * w};
        }
        if (mask[static_cast<int>(HumanBone::Hips)])
            hips = hips * (1.0f - layer.hipsWeight * layerWeight) + layer.hips * layerWeight;
    }
};
