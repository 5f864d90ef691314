#include "Mission/Common/PlayerRagdollController.h"

#include "Engine/Physics/Rigidbody.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"

PlayerRagdollController::PlayerRagdollController(IRagdollPlayerActor& ragdollPlayerActor, Animator& animator,
                                                 SceneObject& rootTransform, ModelHelper& helper,
                                                 SceneObject& cameraTarget, LayerMask layerMask)
    : BaseRagdollController(animator, rootTransform, helper, layerMask), ragdollPlayerActor(ragdollPlayerActor),
      cameraTarget(cameraTarget), hipsRigidbody(*GetBoneTransform(HumanBone::Hips).Get<Rigidbody>()),
      chestRigidbody(*GetBoneTransform(HumanBone::Chest).Get<Rigidbody>())
{
    cameraTarget.SetParent(nullptr);
    cameraTarget.SetPosition(rootTransform.Position());
}

void PlayerRagdollController::ProcessFixedUpdate()
{
    if (!GetStandUpState())
        MoveCameraTarget();
}

void PlayerRagdollController::ProcessLateUpdate()
{
    if (!GetStandUpState())
        return;
    BaseRagdollController::ProcessLateUpdate();
    MoveCameraTarget();
}

void PlayerRagdollController::MoveCameraTarget()
{
    cameraTarget.SetPose(Between(HumanBone::LeftToes, HumanBone::RightToes), rootTransform.Rotation());
}

Vector3 PlayerRagdollController::GetPosition() const
{
    return GetStandUpState() ? rootTransform.Position() : hipsRigidbody.Object().Position();
}

Vector3 PlayerRagdollController::GetVelocity() const
{
    return GetStandUpState() ? Vector3::Zero : hipsRigidbody.Velocity();
}

void PlayerRagdollController::OnFailWakeupAttempt()
{
    ragdollPlayerActor.RagdollFailWakeupAttempt();
}

bool PlayerRagdollController::AdditionalStandUpCondition() const
{
    return ragdollPlayerActor.IsRagdollCanWakeUp();
}

void PlayerRagdollController::EndStandUp()
{
    ragdollPlayerActor.RagdollEndStandUp();
}
