#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Quaternion.h"

#include <array>

// Which objects of a model are the bones of a human figure, and how the figure stands at rest: upright, arms hanging,
// all bones turned like the body itself. Clips turn bones from that pose.
class Avatar final : public Asset
{
public:
    struct Bone
    {
        HumanBone bone = HumanBone::Hips;
        std::string object; // its name, anywhere below the animator
        Vector3 position;   // at rest, relative to the parent bone
        int parent = -1;    // index of a bone that stands before this one

        void Describe(Fields& fields);
    };

    // Parents first.
    const std::vector<Bone>& Bones() const { return bones; }

    // The index of a bone in the list, or -1.
    int IndexOf(HumanBone bone) const { return indexes[static_cast<int>(bone)]; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    std::vector<Bone> bones;
    std::array<int, HumanBoneCount> indexes{};
};
