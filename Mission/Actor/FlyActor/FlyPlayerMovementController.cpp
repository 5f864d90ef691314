#include "Mission/Actor/FlyActor/FlyPlayerMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Mission/Common/AlongEnds.h"
#include "Mission/Player/IPlayerManager.h"

#include <algorithm>
#include <array>

namespace
{
constexpr int flightForwardHash = AnimatorHash("Forward");
constexpr int flightSideHash = AnimatorHash("Side");
constexpr float ForwardValueOnSprint = 2.0f;
constexpr float FlightRotationSpeed = 5.0f;           // the part of the way that is left, a second
constexpr float RotationSpeedNearObstacles = 10.0f;   // the same
constexpr double PredictionCollisionCheckDelay = 0.3; // seconds
constexpr float PredictionCollisionAnimationInputScale = 0.2f;
constexpr float PredictionCollisionCapsuleScale = 2.5f;
constexpr float RestingView = 0.094f;     // how far down the camera looks on each metre ahead when left alone
constexpr float SlowDownTime = 0.2f;      // seconds, before an arena or the land ends in the air
constexpr float DistanceToEnds = 1.0f;    // metres, from there
constexpr float AnimationDampTime = 0.1f; // seconds, as the next
constexpr float PredictionCollisionAnimationDampTime = 0.02f;
}

void FlyParametrs::Describe(Fields& fields)
{
    fields("normalSpeed", normalSpeed)("sprintSpeed", sprintSpeed);
}

FlyPlayerMovementController::FlyPlayerMovementController(const FlyParametrs& parametrs, IPlayerManager& playerManager,
                                                         LayerMask obstacles)
    : flyParametrs(parametrs), playerManager(playerManager), predictionCollisionLayerMask(obstacles)
{
}

void FlyPlayerMovementController::Init(Rigidbody& rigidbody, SceneObject& transform, Animator& animator,
                                       const CapsuleCollider* hips)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    controlledAnimator = &animator;
    hipsOrientedCollider = hips;
    isTired = false;
    predictionCollisionDetected = false;
    predictionCollisionCheckNextTime = Time::Now();
    animator.SetRootMotion(false);
}

void FlyPlayerMovementController::MoveProcess(FlyMovementInput input)
{
    PredictCollision();

    // Who is too tired flies on at the usual speed until he lets go: each bit of new strength would be a jerk.
    isTired = input.sprintInput && (isTired || !playerManager.IsEnoughStaminaForAction(StaminaActionType::FlySprint));
    if (input.sprintInput)
    {
        input.forwardInput = 1.0f;
        input.sprintInput = !isTired;
        if (!isTired)
            playerManager.ConfirmStaminaAction(StaminaActionType::FlySprint);
    }

    const float speed = input.sprintInput ? flyParametrs.sprintSpeed : flyParametrs.normalSpeed;
    const Vector3 right = Cross(Vector3::Up, input.lookDirection).Normalised();
    const Vector3 ahead = (input.lookDirection.Normalised() + Vector3::Up * RestingView).Normalised();
    const Vector3 velocity = (ahead * input.forwardInput + right * input.sideInput) * speed;
    controlledRigidbody->SetVelocity(
        AlongEnds(controlledTransform->Position() + Vector3::Up, velocity, SlowDownTime, DistanceToEnds));
    controlledRigidbody->SetAngularVelocity({}); // who was grazed would swing on through the wall
    Turn(input.lookDirection);
    Animate(input);
}

// Looks again some time after it has found something.
void FlyPlayerMovementController::PredictCollision()
{
    if (!hipsOrientedCollider || Time::Now() < predictionCollisionCheckNextTime)
        return;
    const SceneObject& hips = hipsOrientedCollider->Object();
    const Vector3 halfLine = hips.Up() * (hipsOrientedCollider->Height() * 0.5f * PredictionCollisionCapsuleScale);
    const QueryShape surroundings =
        QueryShape::Capsule(hips.Position() + halfLine, hips.Position() - halfLine,
                            hipsOrientedCollider->Radius() * PredictionCollisionCapsuleScale);
    std::array<Collider*, 10> colliders;
    const int count = Physics::Overlap(surroundings, colliders, predictionCollisionLayerMask, Triggers::Ignored);
    predictionCollisionDetected =
        std::any_of(colliders.begin(), colliders.begin() + count,
                    [this](const Collider* collider) { return !collider->Object().IsBelow(*controlledTransform); });
    if (predictionCollisionDetected)
        predictionCollisionCheckNextTime = Time::Now() + PredictionCollisionCheckDelay;
}

void FlyPlayerMovementController::Turn(const Vector3& lookDirection)
{
    // He follows the camera, and it him: as he has levelled out, he flies on.
    const Vector3 level = lookDirection.Flat().Normalised() - Vector3::Up * RestingView;
    const Vector3 goal = predictionCollisionDetected ? level : lookDirection;
    const float speed = predictionCollisionDetected ? RotationSpeedNearObstacles : FlightRotationSpeed;
    controlledTransform->SetForward(Slerp(controlledTransform->Forward(), goal, Time::Delta() * speed));
}

void FlyPlayerMovementController::Animate(const FlyMovementInput& input)
{
    const float scale = predictionCollisionDetected ? PredictionCollisionAnimationInputScale : 1.0f;
    const float dampTime = predictionCollisionDetected ? PredictionCollisionAnimationDampTime : AnimationDampTime;
    const float forward = input.sprintInput ? ForwardValueOnSprint : input.forwardInput;
    controlledAnimator->SetFloat(flightForwardHash, forward * scale, dampTime, Time::Delta());
    controlledAnimator->SetFloat(flightSideHash, input.sideInput * scale, dampTime, Time::Delta());
}
