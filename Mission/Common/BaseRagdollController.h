#pragma once

#include "Engine/Objects/Layers.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Common/Stay.h"

class Animator;

// Decides when a body that lies there may get up, and turns the pose in which it lies into an animation of standing up.
// Its owner calls it in each physics step, frame and late frame, and drops it after EndStandUp.
class BaseRagdollController
{
public:
    // Switches the animator off: the body falls.
    BaseRagdollController(Animator& animator, SceneObject& rootTransform, ModelHelper& helper, LayerMask layerMask);
    virtual ~BaseRagdollController() = default;

    void ProcessFixedUpdate();
    void ProcessUpdate();
    virtual void ProcessLateUpdate();

    // False lets the body fall again.
    void SetStandUpState(bool standUp);
    bool GetStandUpState() const { return currentState != RagdollState::Ragdoll; }

    // Fails for a bone that the body hasn't got.
    SceneObject& GetBoneTransform(HumanBone bone) const;

protected:
    // The body would get up, but there is no room.
    virtual void OnFailWakeupAttempt() = 0;
    virtual bool AdditionalStandUpCondition() const = 0;

    // The body stands.
    virtual void EndStandUp() = 0;

    // Metres above ground at which the root is put.
    virtual float GetUpOffset() const { return 0.0f; }

    Vector3 Between(HumanBone first, HumanBone second) const;

    Animator& controlledAnimator;
    SceneObject& rootTransform;

private:
    enum class RagdollState
    {
        Ragdoll,     // lying, animator off
        BlendToAnim, // from the lying pose
        Anim
    };

    struct BodyPart
    {
        BodyBone Bone;
        Vector3 StoredPosition;
        Quaternion StoredRotation;
    };

    void MoveRootAlong();
    void TryToStandUp(bool stays);
    bool IsAtRest() const;
    bool LiesOnSomething() const;
    bool IsFreeAbove() const;
    bool IsOwn(const SceneObject& object) const { return object.IsBelow(rootTransform); }
    void PutRootUnderBody();
    void BlendPose(float lyingShare);

    LayerMask layerMask; // ground
    std::vector<BodyPart> bodyParts;
    std::vector<Rigidbody*> rBodiesForCheckVelocity;
    RagdollState currentState = RagdollState::Ragdoll;
    double knockdownTime;
    double standUpStartTime = 0.0;
    Stay stay; // of the hips
    bool standUpFromChest = false;

    // How the body lay when it began to get up.
    Vector3 rdFeetPosition;
    Vector3 rdHeadPosition;
};
