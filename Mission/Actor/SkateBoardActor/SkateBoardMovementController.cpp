#include "Mission/Actor/SkateBoardActor/SkateBoardMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float SkateMinExtraTurnSpeed = 180.0f; // degrees a second for each radian that is missing, as the next
constexpr float SkateMaxExtraTurnSpeed = 360.0f;
constexpr float SkateMoveThreshold = 0.1f; // metres a second, as the next three
constexpr float MaxSkatingSpeed = 10.0f;
constexpr float SpeedPerPush = 4.0f;
constexpr float JumpPower = 7.0f;
constexpr float RollingFriction = 1.0f;          // metres a second squared
constexpr float RotationLimitAngleY = 15.0f;     // degrees, as the next; in a step
constexpr float SkateRotationLimitAngle = 45.0f; // of pitch and roll
constexpr float SkateGripAngle = 10.0f;          // in a step, as much as a rider turns
constexpr float JumperTurnSpeedMultiplier = 0.3f;
constexpr float PeriodForPushing = 1.5f; // seconds, as the next two
constexpr float SkateJumpDelay = 0.8f;
constexpr float SkateRestTime = 0.1f;    // longer than the top of a jump
constexpr float TrembleRadius = 1.0f;    // metres, as in a cleft
constexpr float SkateRayStart = 0.1f;    // metres above the wheels
constexpr float DistanceToGround = 0.2f; // metres from there, as the next
constexpr float SkateMaxDistanceToGround = 5.0f;

constexpr int startHash = AnimatorHash("Start");
constexpr int pushingHash = AnimatorHash("IsPushing");
constexpr int skateJumpHash = AnimatorHash("Jump");
}

SkateBoardMovementController::SkateBoardMovementController(LayerMask groundLayerMask, PhysicsMaterial* frictionMaterial,
                                                           PhysicsMaterial* highFrictionMaterial)
    : groundLayerMask(groundLayerMask), frictionMaterial(frictionMaterial), highFrictionMaterial(highFrictionMaterial)
{
}

void SkateBoardMovementController::Init(Rigidbody& rigidbody, SceneObject& transform, Collider& collider,
                                        Animator& animator, float skill)
{
    run = {};
    run.skill = skill;
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    mainCollider = &collider;
    controlledAnimator = &animator;
    rigidbody.SetUsesGravity(true);
    collider.SetMaterial(frictionMaterial);
}

void SkateBoardMovementController::DeInit()
{
    if (mainCollider)
        mainCollider->SetMaterial(highFrictionMaterial);
    mainCollider = nullptr;
}

void SkateBoardMovementController::ApplyAdditionalJump(const Vector3& velocity)
{
    run.additionalJumpForce = velocity;
    run.haveAdditionalJump = true;
}

bool SkateBoardMovementController::CanMove() const
{
    if (!run.isOnGround)
        return true;
    const Vector3 up = controlledTransform->Up();
    const float limit = SkateRotationLimitAngle * run.skill;
    return SignedAngle(up, Vector3::Up, controlledTransform->Right()) <= limit &&
           std::abs(SignedAngle(up, Vector3::Up, controlledTransform->Forward())) <= limit;
}

void SkateBoardMovementController::MoveProcess(const SkateBoardMovementInput& input)
{
    Vector3 velocity = controlledRigidbody->Velocity();
    CheckGround();
    if (run.isOnGround)
        ControlOnGround(input, velocity);
    Turn(input);
    Push(input.forwardInput, velocity);
    controlledRigidbody->SetVelocity(velocity);
}

void SkateBoardMovementController::CheckGround()
{
    RaycastHit hit;
    const Vector3 position = controlledRigidbody->Object().Position();
    const bool isFound = Physics::Raycast(position + Vector3::Up * SkateRayStart, -Vector3::Up,
                                          SkateMaxDistanceToGround, hit, groundLayerMask);
    run.isOnGround = isFound && !hit.collider->IsTrigger() && hit.distance < DistanceToGround;
    if (run.isOnGround)
        run.hover = {};
    // Who rests on a kerb or trembles in a cleft has the ground farther below, but doesn't fall.
    const bool isStill = controlledRigidbody->Velocity().Length() <= SkateMoveThreshold;
    run.stillTime = isStill ? run.stillTime + Time::Delta() : 0.0f;
    run.isOnGround = run.isOnGround || run.stillTime > SkateRestTime || run.hover.Lasts(position, TrembleRadius);
    run.currentSurfaceNormal = isFound && !hit.normal.IsZero() ? hit.normal : Vector3::Up;
}

// The wheels let it roll only where it points. They need a moment for it, so that whoever brushes a wall slides along.
void SkateBoardMovementController::ControlOnGround(const SkateBoardMovementInput& input, Vector3& velocity)
{
    const float off = SignedAngle(velocity, controlledTransform->Forward(), controlledTransform->Up());
    velocity = Quaternion::AngleAxis(std::clamp(off, -SkateGripAngle, SkateGripAngle), Vector3::Up) * velocity;
    if (input.forwardInput == 0.0f && input.sideInput == 0.0f)
        velocity -= velocity.Normalised() * (RollingFriction * Time::Delta());

    if (input.jumpInput && run.jumpingDelay <= 0.0f && controlledAnimator->CurrentState().tagHash != pushingHash)
    {
        run.jumpingDelay = SkateJumpDelay;
        controlledAnimator->SetTrigger(skateJumpHash);
        TakeOff(run.currentSurfaceNormal * JumpPower, velocity);
    }
    run.jumpingDelay -= Time::Delta();
    if (!run.haveAdditionalJump)
        return;
    run.haveAdditionalJump = false;
    TakeOff(run.additionalJumpForce, velocity);
}

void SkateBoardMovementController::TakeOff(const Vector3& push, Vector3& velocity)
{
    run.isOnGround = false;
    run.hover = {};
    velocity += push;
}

// To where the rider wants to go, and along the ground below.
void SkateBoardMovementController::Turn(const SkateBoardMovementInput& input)
{
    const Vector3 ahead = input.lookDirection.Flat().Normalised();
    const Vector3 move = ahead * input.forwardInput + Cross(ahead, -Vector3::Up) * input.sideInput;
    const Vector3 local = controlledTransform->ToLocalDirection(move);
    const float delta = Time::Delta();

    const Vector3 forward = controlledTransform->Forward();
    const Vector3 alongGround = ProjectOnPlane(forward, run.currentSurfaceNormal);
    const float pitch = SignedAngle(forward, alongGround, controlledTransform->Right()) * delta;
    const float roll = SignedAngle(controlledTransform->Up(), run.currentSurfaceNormal, alongGround) * delta;

    const float speed = Lerp(SkateMinExtraTurnSpeed, SkateMaxExtraTurnSpeed, local.z);
    const float limit = RotationLimitAngleY * run.skill;
    float yaw = std::clamp(delta * speed * std::atan2(local.x, local.z), -limit, limit);
    if (input.jumperMovement)
        yaw *= JumperTurnSpeedMultiplier;
    controlledTransform->SetRotation(controlledTransform->Rotation() * Quaternion::Euler(pitch, yaw, roll));
}

void SkateBoardMovementController::Push(float forwardInput, Vector3& velocity)
{
    if (controlledAnimator->CurrentState().tagHash == startHash) // steps onto the board
    {
        velocity = {};
        return;
    }
    if (forwardInput > 0.0f && run.isOnGround && run.pushingDelay <= 0.0f)
    {
        controlledAnimator->SetTrigger(pushingHash);
        run.pushingDelay = PeriodForPushing;
        if (velocity.Length() < MaxSkatingSpeed * run.skill)
            velocity += controlledTransform->Forward() * (SpeedPerPush * run.skill);
    }
    if (velocity.Length() <= SkateMoveThreshold)
        velocity = {};
    run.pushingDelay = std::max(0.0f, run.pushingDelay - Time::Delta());
}
