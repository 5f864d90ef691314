#pragma once

#include "Mission/NPC/NPCPresenter.h"

// The body of somebody who sits in a vehicle. Nothing touches it.
class TransportNPCPresenter final : public NPCPresenter
{
public:
    void Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
               float freezeAmount) override;
    void DeInit() override;
    void ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount) override;

    void EnableColliders(bool enable);

    // Slumps down; or has done so long ago.
    void ApplyDieTriggerOnAnimator();
    void SetDeadStateInstant();
};
