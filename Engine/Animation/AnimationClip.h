#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Data/Assets.h"
#include "Engine/Maths/Quaternion.h"

// A movement: of a human figure, of objects below the animator, of fields of their components, or of all these.
class AnimationClip final : public Asset
{
public:
    // In seconds.
    float Length() const { return length; }
    bool IsLooping() const { return loop; }

    void Describe(Fields& fields) override;
    void Loaded() override;

private:
    float length = 1.0f;
    bool loop = false;
};
