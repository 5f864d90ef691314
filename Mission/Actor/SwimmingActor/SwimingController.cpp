#include "Mission/Actor/SwimmingActor/SwimingController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int speedHash = AnimatorHash("speed");
constexpr int isDeepHash = AnimatorHash("isDeep");
constexpr int swimAnimSpeedHash = AnimatorHash("SwimAnimSpeed");
constexpr int swimJumpHash = AnimatorHash("Jump");

constexpr float speedUpValue = 1.5f;
constexpr float swimSpeed = 2.0f;           // metres a second
constexpr float divePower = 1.0f;           // metres a second
constexpr float landingTime = 0.4f;         // seconds, of the last way to the ground
constexpr float dampTime = 0.1f;            // seconds
constexpr float minExtraTurnSpeed = 180.0f; // degrees a second for each radian to turn
constexpr float maxExtraTurnSpeed = 360.0f;
}

void SwimingController::Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator, float swimHeight)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    controlledAnimator = &animator;
    jumpTime = -1.0f;
    // The clips swim on the spot.
    animator.SetRootMotion(false);
    startPosY = std::max(swimHeight, transform.Position().y);
    transform.SetRotation(Quaternion::Euler(0.0f, transform.EulerAngles().y, 0.0f));
}

void SwimingController::MoveProcess(const SwimMovementInput& input, WaterInteractionType interactType, float waterDelta)
{
    controlledRigidbody->SetKinematic(IsJumping());
    if (IsJumping())
        return ContinueJump();

    const float delta = Time::Delta();
    const Vector3 look = input.lookDirection.Normalised();
    const Vector3 side = Cross(look, -Vector3::Up);
    const Vector3 move = (look * input.forwardInput + side * input.sideInput) *
                         ((input.sprintInput ? speedUpValue : 1.0f) * (1.0f + additionalSpeed) * swimSpeed);
    Vector3 velocity = Lerp(controlledRigidbody->Velocity(), move, delta);

    const Vector3 local = controlledTransform->ToLocalDirection(move);
    const float turnSpeed = Lerp(minExtraTurnSpeed, maxExtraTurnSpeed, local.z);
    controlledTransform->Rotate(turnSpeed * std::atan2(local.x, local.z) * delta, Vector3::Up);
    UpdateAnimator(input, interactType);

    const bool isAtTop = controlledTransform->Position().y + delta >= startPosY;
    const bool drifts = input.diveInput == 0.0f && move.IsZero();
    const float rise = drifts ? 1.0f : input.diveInput; // whoever does nothing comes up again
    // He comes down softly: whoever pushed against a slope would slide along it, faster than he swims.
    velocity.y = rise > 0.0f && isAtTop ? 0.0f : std::max(rise * divePower, -input.roomBelow / landingTime);
    controlledRigidbody->SetVelocity(velocity);
    if (waterDelta != 0.0f)
        controlledTransform->SetPosition(controlledTransform->Position() + Vector3::Up * waterDelta);
}

void SwimingController::UpdateAnimator(const SwimMovementInput& input, WaterInteractionType interactType)
{
    const float speed = std::max(std::abs(input.forwardInput), std::abs(input.sideInput));
    controlledAnimator->SetFloat(speedHash, (input.sprintInput ? speedUpValue : 1.0f) * speed, dampTime, Time::Delta());
    controlledAnimator->SetBool(isDeepHash, interactType == WaterInteractionType::Underwater);
    controlledAnimator->SetFloat(swimAnimSpeedHash, 1.0f + additionalSpeed);
}

void SwimingController::Jump(const JumpTarget& target, float seconds)
{
    controlledAnimator->SetFloat(speedHash, 0.0f);
    controlledAnimator->SetBool(isDeepHash, false);
    controlledAnimator->SetFloat(swimAnimSpeedHash, 1.0f);
    controlledRigidbody->SetVelocity({});
    jumpTarget = target;
    controlledAnimator->CrossFade(swimJumpHash, 0.0f);
    isMatchTargeted = false;
    jumpTime = seconds;
}

void SwimingController::ContinueJump()
{
    if (!isMatchTargeted && controlledAnimator->CurrentState().nameHash == swimJumpHash)
    {
        controlledAnimator->MatchTarget(jumpTarget.position, controlledTransform->Rotation(), jumpTarget.avatarTarget,
                                        Vector3::One, 0.0f, jumpTarget.startNormalizedTime,
                                        jumpTarget.targetNormalizedTime);
        isMatchTargeted = true;
    }
    jumpTime -= Time::Delta();
}
