#pragma once

#include "Mission/Player/BasePlayerPresenter.h"

// A body that falls and lies.
class RagdollPlayerPresenter final : public BasePlayerPresenter
{
public:
    PlayerModelType UsedModelType() const override { return PlayerModelType::Ragdoll; }
    NavAgent* GetNavMeshAgent() const override { return nullptr; }

    // That of the hips.
    Rigidbody* GetRigidbody() const override;
    SceneObject* GetTransformForEffects() const override;

    SceneObject* GetCameraTarget() const override { return cameraTarget.Get(); }
    void ResetCameraFollowTarget(bool interpolate) override;

    void Describe(Fields& fields) override;

private:
    Ref<SceneObject> cameraTarget; // set by designers
};
