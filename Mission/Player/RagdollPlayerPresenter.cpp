#include "Mission/Player/RagdollPlayerPresenter.h"

#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/PlayerModelHelper.h"

static const ComponentClass<RagdollPlayerPresenter> componentClass{"RagdollPlayerPresenter"};

void RagdollPlayerPresenter::Describe(Fields& fields)
{
    BasePlayerPresenter::Describe(fields);
    fields("cameraTarget", cameraTarget);
}

Rigidbody* RagdollPlayerPresenter::GetRigidbody() const
{
    return modelHelper && !modelHelper->Rigidbodies().empty() ? modelHelper->Rigidbodies().front() : nullptr;
}

SceneObject* RagdollPlayerPresenter::GetTransformForEffects() const
{
    return modelHelper ? modelHelper->GetBoneTransform(HumanBone::Hips) : nullptr;
}

void RagdollPlayerPresenter::ResetCameraFollowTarget(bool interpolate)
{
    LetCameraFollow(interpolate);
    cameraManager->SetMode(CameraBehaviourNames::ThirdPersonCameraName, playerManager->IsAlive() ? "Ragdoll" : "Dead",
                           false);
}
