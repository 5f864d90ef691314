#include "Mission/Actor/DefaultActor/PlayerMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"

namespace
{
constexpr int staminaAnimationStateHash = AnimatorHash("Stamina");
constexpr float StaminaDumpTime = 0.5f; // seconds
}

PlayerMovementController::PlayerMovementController(IPlayerManager& playerManager, PhysicsMaterial* highFrictionMaterial,
                                                   PhysicsMaterial* zeroFrictionMaterial, ISoundManager& soundManager)
    : HumanoidMovementController(highFrictionMaterial, zeroFrictionMaterial, playerManager.GetGroundedLayerMask(),
                                 soundManager),
      playerManager(playerManager)
{
}

bool PlayerMovementController::AdditionalJumpCondition()
{
    return playerManager.IsEnoughStaminaForAction(StaminaActionType::Jump);
}

void PlayerMovementController::OnJump()
{
    controlledAnimator->SetSpeed(1.0f);
    playerManager.ConfirmStaminaAction(StaminaActionType::Jump);
}

bool PlayerMovementController::AdditionalSprintCondition()
{
    return playerManager.IsEnoughStaminaForAction(StaminaActionType::Sprint);
}

void PlayerMovementController::OnSprint()
{
    playerManager.ConfirmStaminaAction(StaminaActionType::Sprint);
}

void PlayerMovementController::UpdateAnimator(const HumanoidMovementInput& input, const Vector3& move,
                                              const Vector3& velocity)
{
    HumanoidMovementController::UpdateAnimator(input, move, velocity);
    controlledAnimator->SetFloat(staminaAnimationStateHash, staminaAnimationState, StaminaDumpTime, Time::Delta());
    controlledAnimator->SetSpeed(1.0f + additionalSpeed);
}
