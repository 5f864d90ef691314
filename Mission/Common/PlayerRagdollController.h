#pragma once

#include "Mission/Common/BaseRagdollController.h"

class IRagdollPlayerActor;

// Lets the player lie and stand up, with the camera on the feet.
class PlayerRagdollController final : public BaseRagdollController
{
public:
    PlayerRagdollController(IRagdollPlayerActor& ragdollPlayerActor, Animator& animator, SceneObject& rootTransform,
                            ModelHelper& helper, SceneObject& cameraTarget, LayerMask layerMask);

    void ProcessLateUpdate() override;

    // Of the hips; zero while standing up.
    Vector3 GetVelocity() const;

    Rigidbody& GetHipsRigidbody() const { return hipsRigidbody; }
    Rigidbody& GetChestRigidbody() const { return chestRigidbody; }

    // The root of the body. Lies near the hips.
    SceneObject& GetHipsTransform() const { return rootTransform; }

private:
    void OnFailWakeupAttempt() override;
    bool AdditionalStandUpCondition() const override;
    void EndStandUp() override;
    void MoveCameraTarget();

    IRagdollPlayerActor& ragdollPlayerActor;
    SceneObject& cameraTarget;
    Rigidbody& hipsRigidbody;
    Rigidbody& chestRigidbody;
};
