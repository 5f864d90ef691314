#pragma once

#include "Engine/Animation/AnimatedFields.h"
#include "Engine/Animation/AnimatorLayer.h"
#include "Engine/Animation/Avatar.h"
#include "Engine/Animation/HumanIK.h"
#include "Engine/Objects/Component.h"

// Which clock an animator follows.
NAMED_ENUM(AnimatorUpdateMode, Normal = 0, Physics = 1, Unscaled = 2)

// Parts of the body that can be led to a point by target matching.
NAMED_ENUM(AvatarTarget, Root = 0, Body = 1, LeftFoot = 2, RightFoot = 3, LeftHand = 4, RightHand = 5)

struct AnimatorState
{
    int nameHash = 0;
    int tagHash = 0;
    float normalisedTime = 0.0f; // 1 at the end of the clip; goes on growing in loops
    float length = 0.0f;         // in seconds

    bool IsName(std::string_view name) const { return nameHash == AnimatorHash(name); }
    bool IsTag(std::string_view tag) const { return tagHash == AnimatorHash(tag); }
};

// Plays a controller's clips on the objects below. It starts anew, with default parameters, each time that it is
// activated with its object; switched off and on by SetEnabled it goes on where it was.
class Animator final : public Component
{
public:
    // Parameters, by the hash of their names. Those that the controller hasn't got are ignored and read as 0.
    void SetFloat(int parameter, float value);
    // Moves towards the value, most of the way within dampTime.
    void SetFloat(int parameter, float value, float dampTime, float delta);
    void SetInteger(int parameter, int value);
    void SetBool(int parameter, bool value);
    void SetTrigger(int parameter);
    void ResetTrigger(int parameter);
    float GetFloat(int parameter) const;
    bool GetBool(int parameter) const;

    // Layers. Index 0 is the base layer; -1 stands for one that doesn't exist and is ignored.
    int LayerIndex(std::string_view name) const;
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // During a transition the state that is being left.
    AnimatorState CurrentState(int layer = 0) const;

    // The one that is being entered then; else the same.
    AnimatorState ComingState(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;

    // Unknown states are ignored.
    void CrossFade(int state, float seconds, int layer = 0);

    float Speed() const { return speed; }
    void SetSpeed(float newSpeed)
    {
        if (Accepts(newSpeed))
            speed = newSpeed;
    }

    AnimatorUpdateMode UpdateMode() const { return updateMode; }
    void SetUpdateMode(AnimatorUpdateMode mode) { updateMode = mode; }

    // While on, the clips' movement over ground moves this object: by the velocity of its body when that is moved by
    // physics, else directly. While off, the clips play on the spot. A body that was moving when it is switched on
    // takes the speed of the clips over softly.
    void SetRootMotion(bool on);

    // Active, with a controller that has started.
    bool IsInitialised() const { return isRunning && Controller(); }

    // Resets parameters and states. Figures go over from their last pose. None stops the animation.
    AnimatorController* Controller() const { return controller.Get(); }
    void SetController(AnimatorController* newController);

    // Finds bones and animated objects below this object anew; parameters and states stay.
    void SetAvatar(Avatar* newAvatar);

    // The same for another model of the avatar that it has.
    void Rebind();

    // Goes over from the pose in which the bones are now to what plays, so that nobody sees a change of animators.
    void BlendFromPose();

    // Shows at once what plays, for somebody who is elsewhere now.
    void EndBlend() { blendTimeLeft = 0.0f; }

    // None for a bone that the avatar or the model hasn't got.
    SceneObject* Bone(HumanBone bone) const;

    // Inverse kinematics, in world space. To be set in AnimatorIK, each time; all weights begin at 0.
    void SetIKPosition(IKGoal goal, const Vector3& position);
    void SetIKRotation(IKGoal goal, const Quaternion& rotation);
    void SetIKPositionWeight(IKGoal goal, float weight);
    void SetIKRotationWeight(IKGoal goal, float weight);
    void SetIKHintPosition(IKHint hint, const Vector3& position);
    void SetIKHintPositionWeight(IKHint hint, float weight);
    void SetLookAtPosition(const Vector3& position);
    // The body's share of the turn is bodyWeight * weight.
    void SetLookAtWeight(float weight, float bodyWeight = 0.0f);

    // Moves this object so that a part of the body reaches a place while the current state of the base layer plays from
    // one normalised time to another. Ignored while that state is being left or is already past the end time.
    void MatchTarget(const Vector3& position, const Quaternion& rotation, AvatarTarget part,
                     const Vector3& positionWeight, float rotationWeight, float startTime, float endTime);

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class AnimationSystem;

    struct Match
    {
        Vector3 position;
        Quaternion rotation;
        AvatarTarget part = AvatarTarget::Root;
        Vector3 positionWeight;
        float rotationWeight = 0.0f;
        float startTime = 0.0f;
        float endTime = 0.0f;
        int state = -1; // none is being matched
    };

    // Starts anew unless running. False when there is nothing to run, or the object is switched off.
    bool EnsureRunning();
    void Restart();
    struct BonePose
    {
        Vector3 position;
        Quaternion rotation;
    };

    void FindBones();
    float* Parameter(int hash);

    // Numbers that are none are refused, and told of once.
    bool Accepts(float value);
    bool Accepts(const Vector3& v) { return Accepts(v.x + v.y + v.z); }
    bool Accepts(const Quaternion& q) { return Accepts(q.x + q.y + q.z + q.w); }
    template <class T>
    void SetIK(T& place, const T& value);
    HumanIK::Limb& Limb(IKGoal goal) { return ik.limbs[static_cast<int>(goal)]; }
    HumanIK::Limb& Limb(IKHint hint) { return ik.limbs[static_cast<int>(hint)]; }

    AnimatorLayer* Layer(int index);
    const AnimatorLayer* Layer(int index) const { return const_cast<Animator*>(this)->Layer(index); }

    void Update(float delta);
    AnimationClip::Travel Blend(float delta);
    void ApplyPose(const HumanPose& pose);
    void SolveIK();
    void MoveRoot(const AnimationClip::Travel& travel, float delta);
    void MatchTarget();
    void PushBody(float step);

    AnimatorController* startController = nullptr;
    Avatar* avatar = nullptr;
    AnimatorUpdateMode updateMode = AnimatorUpdateMode::Normal;
    float speed = 1.0f;
    bool rootMotion = false;

    Ref<AnimatorController> controller;
    std::vector<float> parameters;
    std::vector<AnimatorLayer> layers;
    std::vector<Ref<SceneObject>> bones; // in the order of the avatar
    std::vector<BonePose> oldPose;       // of these, while one blends from it
    float blendTimeLeft = 0.0f;          // seconds
    AnimatedFields fields;
    HumanIK ik;
    Match match;
    Vector3 bodyVelocity;      // m/s over ground, for a body moved by physics
    Vector3 ownVelocity;       // what the body brought along when the clips took over
    float takeOverTime = 0.0f; // seconds that are left of that
    bool isRunning = false;
    bool wasFree = false; // without a parent when it was animated last
    bool isFaultTold = false;
    bool isControllerSet = false; // by code, in place of the first one
};
