#pragma once

#include "Mission/NPC/NPCPresenter.h"

// The body of somebody who falls, lies or hangs from a balloon.
class RagdollNPCPresenter final : public NPCPresenter
{
public:
    void Setup(BinderoContext& context, SceneObject& npcModel, Avatar* modelAvatar, int npcId,
               float freezeAmount) override;
    void DeInit() override;
    void ChangePresenterModel(const SceneObject& newModelPrefab, float freezeAmount) override;

    bool IsRagdoll() const override { return true; }

private:
    // The source follows the hips, so that the character is where the body lies.
    void PutSourceOnHips();
    void TakeSourceBack();
};
