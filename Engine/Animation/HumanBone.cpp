/*
 * Finds the parent of a bone, for fingers by arithmetic on their numbers and for the rest by a
 * table of cases.
 */
#include "Engine/Animation/HumanBone.h"

HumanBone ParentOf(HumanBone bone)
{
    using enum HumanBone;
    const int number = static_cast<int>(bone);
    // Finger bones are numbered in threes from the palm outwards, left hand before right. Other
    // numbers in the enum would break this.
    if (number >= static_cast<int>(LeftThumbProximal) && number <= static_cast<int>(RightLittleDistal))
    {
        // LeftIndexIntermediate, 28, gives (28 - 24) % 3 = 1, so its parent is 27.
        // LeftIndexProximal, 27, gives 0 and hangs on the hand.
        const int joint = (number - static_cast<int>(LeftThumbProximal)) % 3;
        if (joint > 0)
            return static_cast<HumanBone>(number - 1);
        return number < static_cast<int>(RightThumbProximal) ? LeftHand : RightHand;
    }
    switch (bone)
    {
    case LeftUpperLeg:
    case RightUpperLeg:
    case Spine:
        return Hips;
    case LeftLowerLeg:
        return LeftUpperLeg;
    case RightLowerLeg:
        return RightUpperLeg;
    case LeftFoot:
        return LeftLowerLeg;
    case RightFoot:
        return RightLowerLeg;
    case LeftToes:
        return LeftFoot;
    case RightToes:
        return RightFoot;
    case Chest:
        return Spine;
    case UpperChest:
        return Chest;
    case Neck:
    case LeftShoulder:
    case RightShoulder:
        return UpperChest;
    case Head:
        return Neck;
    case LeftEye:
    case RightEye:
    case Jaw:
        return Head;
    case LeftUpperArm:
        return LeftShoulder;
    case RightUpperArm:
        return RightShoulder;
    case LeftLowerArm:
        return LeftUpperArm;
    case RightLowerArm:
        return RightUpperArm;
    case LeftHand:
        return LeftLowerArm;
    case RightHand:
        return RightLowerArm;
    // Hips ends here, too, so a caller that climbs must stop there itself.
    default:
        return Hips;
    }
}
