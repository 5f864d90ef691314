/*
 * Checks the bone list of a loaded avatar and prepares each bone for posing. A first pass indexes
 * the bones by number, so that the second finds ancestors in whatever order they are listed.
 */
#include "Engine/Animation/Avatar.h"

static const AssetClass<Avatar> assetClass{"Avatar"};

void Avatar::Bone::Describe(Fields& fields)
{
    fields("bone", bone)("object", object)("position", position)("rotation", rotation);
}

void Avatar::Describe(Fields& fields)
{
    fields("bones", bones);
}

void Avatar::Loaded()
{
    std::array<const Bone*, HumanBoneCount> known{};
    for (Bone& bone : bones)
    {
        const auto number = static_cast<size_t>(bone.bone);
        if (number >= known.size() || known[number])
            throw DataError("bone " + ToText(bone.bone) + " is unknown or listed twice");
        known[number] = &bone;
        if (bone.object.empty())
            bone.object = ToText(bone.bone);
    }
    for (Bone& bone : bones)
    {
        HumanBone parent = ParentOf(bone.bone);
        // Bones may be left out: without UpperChest and Chest, Neck climbs on to Spine. Hips is
        // its own parent, so the climb must end there even when it is not listed.
        while (!known[static_cast<int>(parent)] && parent != HumanBone::Hips)
            parent = ParentOf(parent);
        if (bone.bone != HumanBone::Hips && known[static_cast<int>(parent)])
            bone.before = known[static_cast<int>(parent)]->rotation.Inverse();
        bone.isTurned = !(bone.before == Quaternion::Identity) || !(bone.rotation == Quaternion::Identity);
    }
}
