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

void PlayerRagdollController::ProcessLateUpdate()
{
    BaseRagdollController::ProcessLateUpdate();
    MoveCameraTarget();
}

// The middle of the body, as high as the feet: there he will stand.
void PlayerRagdollController::MoveCameraTarget()
{
    Vector3 place = hipsRigidbody.Object().Position();
    place.y = Between(HumanBone::LeftToes, HumanBone::RightToes).y;
    cameraTarget.SetPose(place, rootTransform.Rotation());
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
