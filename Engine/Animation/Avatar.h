#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Quaternion.h"

#include <array>

// Which objects of a model are the bones of a human figure, and how they stand at rest: the figure upright, looking
// along z, with hanging arms. Clips turn bones from that pose about the axes of the body.
class Avatar final : public Asset
{
public:
    struct Bone
    {
        HumanBone bone = HumanBone::Hips;
        std::string object;  // its name, anywhere below the animator; that of the bone when left out
        Vector3 position;    // at rest, relative to the object's parent
        Quaternion rotation; // at rest, relative to the figure as a whole

        // local rotation = before * turn from rest * rotation
        Quaternion before;
        bool isTurned = false; // whether the two matter

        void Describe(Fields& fields);
    };

    const std::vector<Bone>& Bones() const { return bones; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    std::vector<Bone> bones;
};
