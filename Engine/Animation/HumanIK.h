#pragma once

#include "Engine/Animation/HumanBone.h"
#include "Engine/Maths/Quaternion.h"

#include <array>

class Animator;

// Where inverse kinematics can bring a hand or foot.
enum class IKGoal
{
    LeftFoot,
    RightFoot,
    LeftHand,
    RightHand
};

enum class IKHint
{
    LeftKnee,
    RightKnee,
    LeftElbow,
    RightElbow
};

// Bends the limbs of an animated figure so that hands and feet reach their goals, and turns it to look at a point.
class HumanIK
{
public:
    struct Limb
    {
        Vector3 position;
        Quaternion rotation;
        Vector3 hint; // the knee or elbow points there
        float positionWeight = 0.0f;
        float rotationWeight = 0.0f;
        float hintWeight = 0.0f;
    };

    std::array<Limb, 4> limbs; // in the order of IKGoal
    Vector3 lookAt;
    float lookWeight = 0.0f;
    float bodyWeight = 0.0f;

    void Solve(const Animator& animator) const;

private:
    void LookAt(const Animator& animator) const;
    static void Reach(const Animator& animator, const Limb& limb, int index);
};
