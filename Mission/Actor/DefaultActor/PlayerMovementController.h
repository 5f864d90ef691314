#pragma once

#include "Mission/NPC/HumanoidMovementController.h"

class IPlayerManager;

// The player on foot: jumps and sprints cost stamina.
class PlayerMovementController final : public HumanoidMovementController
{
public:
    PlayerMovementController(IPlayerManager& playerManager, PhysicsMaterial* highFrictionMaterial,
                             PhysicsMaterial* zeroFrictionMaterial, ISoundManager& soundManager);

    // 1 while the player is exhausted.
    void SetStaminaAnimationState(float value) { staminaAnimationState = value; }

    // A share of the usual speed that is added to it.
    void SetAdditionalSpeed(float value) { additionalSpeed = value; }

private:
    bool AdditionalJumpCondition() override;
    void OnJump() override;
    bool AdditionalSprintCondition() override;
    void OnSprint() override;
    void UpdateAnimator(const HumanoidMovementInput& input, const Vector3& move, const Vector3& velocity) override;

    IPlayerManager& playerManager;
    float staminaAnimationState = 0.0f;
    float additionalSpeed = 0.0f;
};
