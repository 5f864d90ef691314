#pragma once

#include "Mission/Common/BaseRagdollController.h"

class INPCManager;

// Lets a character lie and stand up.
class NPCRagdollController final : public BaseRagdollController
{
public:
    NPCRagdollController(INPCManager& npcManager, Animator& animator, SceneObject& transform, ModelHelper& modelHelper,
                         LayerMask groundedLayerMask)
        : BaseRagdollController(animator, transform, modelHelper, groundedLayerMask), npcManager(npcManager)
    {
    }

private:
    void OnFailWakeupAttempt() override;
    bool AdditionalStandUpCondition() const override;
    void EndStandUp() override;

    INPCManager& npcManager;
};
