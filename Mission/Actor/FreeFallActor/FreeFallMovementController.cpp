#include "Mission/Actor/FreeFallActor/FreeFallMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/NPC/GroundUnderfoot.h"

#include <algorithm>

namespace
{
constexpr float FallGlideSpeed = 20.0f;   // metres a second, as the next
constexpr float FallMaxVelocity = 20.0f;  // downwards, however he glides
constexpr float animationDampTime = 0.5f; // seconds
constexpr int forwardInputHash = AnimatorHash("YInput");
constexpr int sideInputHash = AnimatorHash("XInput");
}

void FreeFallMovementController::Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    controlledAnimator = &animator;
    isOnGround = false;
}

void FreeFallMovementController::DeInit()
{
    if (controlledRigidbody)
        controlledRigidbody->SetVelocity({});
}

void FreeFallMovementController::MoveProcess(const FreeFallMovementInput& input)
{
    const Vector3 ahead = input.lookDirection.Flat().Normalised();
    const Vector3 move = ahead * input.forwardInput + Cross(ahead, -Vector3::Up) * input.sideInput;
    const Vector3 forward = controlledTransform->Forward();
    controlledTransform->SetForward(Lerp(forward, move, Time::Delta()));

    // Half the speed without input, none against it.
    const Vector3 heading = controlledTransform->Forward().Flat().Normalised();
    const float share = (Dot(heading, move.Normalised()) + 1.0f) * 0.5f;
    const float fall = std::max(controlledRigidbody->Velocity().y, -FallMaxVelocity);
    controlledRigidbody->SetVelocity(heading * FallGlideSpeed * share + Vector3::Up * fall);

    controlledAnimator->SetFloat(forwardInputHash, input.forwardInput, animationDampTime, Time::Delta());
    controlledAnimator->SetFloat(sideInputHash, input.sideInput, animationDampTime, Time::Delta());

    RaycastHit hit;
    isOnGround = FindGroundUnderfoot(controlledTransform->Position(), ground, hit);
}
