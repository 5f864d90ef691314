#include "Common/Weapon/MeleeFightMoveInfo.h"

#include "Engine/Animation/AnimationClip.h"

static const AssetClass<MeleeFightMoveInfo> assetClass{"MeleeFightMoveInfo"};

float MeleeFightMoveInfo::GetHitTime() const
{
    return hitAnimation->Length() * hitTimePercent;
}

float MeleeFightMoveInfo::GetAnimationEndTime() const
{
    return hitAnimation->Length() * animationTimePercent;
}

void MeleeFightMoveInfo::Describe(Fields& fields)
{
    fields("hitTimePercent", hitTimePercent);
    fields("animationTimePercent", animationTimePercent)("moveShift", moveShift);
    fields("hitAnimation", hitAnimation)("idleAnimation", idleAnimation);
    fields("attackBone", attackBone)("attackBoneOffset", attackBoneOffset);
}

void MeleeFightMoveInfo::Loaded()
{
    if (!hitAnimation || !idleAnimation)
        throw DataError("a move needs hitAnimation and idleAnimation");
}
