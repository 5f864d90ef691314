#include "Engine/Animation/HumanIK.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"

#include <cmath>

namespace
{
struct LimbBones
{
    HumanBone upper;
    HumanBone lower;
    HumanBone end;
};
constexpr LimbBones limbBones[] = {
    {HumanBone::LeftUpperLeg, HumanBone::LeftLowerLeg, HumanBone::LeftFoot},
    {HumanBone::RightUpperLeg, HumanBone::RightLowerLeg, HumanBone::RightFoot},
    {HumanBone::LeftUpperArm, HumanBone::LeftLowerArm, HumanBone::LeftHand},
    {HumanBone::RightUpperArm, HumanBone::RightLowerArm, HumanBone::RightHand},
};

// The goal of a hand is turned like the thing that it grips: forward along a barrel, up where the thumb is.
const Quaternion leftGrip = Quaternion::Euler(-93.0f, 0.0f, 0.0f) * Quaternion::Euler(0.0f, 7.0f, -12.0f);
const Quaternion rightGrip = Quaternion::Euler(-93.0f, 0.0f, 0.0f) * Quaternion::Euler(0.0f, -7.0f, 12.0f);

// How far a figure turns head and body from where it stands, in degrees.
constexpr float WidestLook = 80.0f;

// Brings the end of a limb to a place, or as near as it reaches. The joint between goes to a side.
void Bend(SceneObject& upper, SceneObject& lower, const SceneObject& end, const Vector3& goal, const Vector3& side)
{
    const Vector3 start = upper.Position();
    const Vector3 joint = lower.Position();
    const float upperLength = Distance(start, joint);
    const float lowerLength = Distance(joint, end.Position());
    const Vector3 direction = (goal - start).Normalised();

    // Never quite stretched or folded, so that the joint keeps a side to bend to.
    const float longest = (upperLength + lowerLength) * 0.999f;
    const float shortest = std::abs(upperLength - lowerLength) + 0.002f;
    if (direction.IsZero() || longest <= shortest)
        return;
    const float distance = std::clamp(Distance(start, goal), shortest, longest);

    // Law of cosines for the angle at the start
    const float along =
        (upperLength * upperLength + distance * distance - lowerLength * lowerLength) / (2.0f * distance);
    const float aside = std::sqrt(std::max(upperLength * upperLength - along * along, 0.0f));
    const Vector3 newJoint = direction * along + ProjectOnPlane(side, direction).Normalised() * aside;
    upper.SetRotation(Quaternion::FromTo(joint - start, newJoint) * upper.Rotation());
    lower.SetRotation(
        Quaternion::FromTo(end.Position() - lower.Position(), start + direction * distance - lower.Position()) *
        lower.Rotation());
}

void Turn(SceneObject* bone, const Quaternion& turn, float part)
{
    if (bone)
        bone->SetRotation(Slerp(Quaternion::Identity, turn, part) * bone->Rotation());
}
}

void HumanIK::Solve(const Animator& animator) const
{
    if (lookWeight > 0.0f)
        LookAt(animator);
    for (int i = 0; i < 4; ++i)
        if (limbs[i].positionWeight > 0.0f || limbs[i].rotationWeight > 0.0f)
            Reach(animator, limbs[i], i);
}

void HumanIK::LookAt(const Animator& animator) const
{
    SceneObject* head = animator.Bone(HumanBone::Head);
    if (!head)
        return;
    const auto turnFromHead = [&]
    {
        const Vector3 ahead = animator.Object().Forward();
        const Vector3 direction = TurnTowards(ahead, (lookAt - head->Position()).Normalised(), WidestLook, 1.0f);
        return Quaternion::FromTo(head->Forward(), direction);
    };

    const Quaternion bodyTurn = turnFromHead();
    const float bodyPart = Clamp01(lookWeight * bodyWeight) / 2.0f;
    Turn(animator.Bone(HumanBone::Spine), bodyTurn, bodyPart);
    Turn(animator.Bone(HumanBone::Chest), bodyTurn, bodyPart);

    Turn(animator.Bone(HumanBone::Neck), turnFromHead(), lookWeight * 0.5f);
    Turn(head, turnFromHead(), lookWeight);
}

void HumanIK::Reach(const Animator& animator, const Limb& limb, int index)
{
    SceneObject* upper = animator.Bone(limbBones[index].upper);
    SceneObject* lower = animator.Bone(limbBones[index].lower);
    SceneObject* end = animator.Bone(limbBones[index].end);
    if (!upper || !lower || !end)
        return;

    if (limb.positionWeight > 0.0f)
    {
        // A straight limb bends forward at the knee and back at the elbow.
        const float ahead = index < 2 ? 0.01f : -0.01f;
        const Vector3 start = upper->Position();
        Vector3 side = (lower->Position() - start).Normalised() + animator.Object().Forward() * ahead;
        if (limb.hintWeight > 0.0f)
            side = Lerp(side, (limb.hint - start).Normalised(), limb.hintWeight);
        Bend(*upper, *lower, *end, Lerp(end->Position(), limb.position, limb.positionWeight), side);
    }

    if (limb.rotationWeight > 0.0f)
    {
        Quaternion rotation = limb.rotation;
        if (index == static_cast<int>(IKGoal::LeftHand))
            rotation = rotation * leftGrip.Inverse();
        if (index == static_cast<int>(IKGoal::RightHand))
            rotation = rotation * rightGrip.Inverse();
        end->SetRotation(Slerp(end->Rotation(), rotation, limb.rotationWeight));
    }
}
