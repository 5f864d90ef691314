#include "Mission/NPC/HumanoidMovementController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/NPC/GroundUnderfoot.h"

namespace
{
constexpr float WalkMinExtraTurnSpeed = 180.0f; // degrees a second for each radian that is missing, as the next
constexpr float WalkMaxExtraTurnSpeed = 360.0f;
constexpr float JumperTurnSpeedMultiplyer = 0.3f;
constexpr float DefaultJumpPower = 6.0f; // metres a second, as the next
constexpr float AirSpeed = 6.0f;
constexpr float AirControllPower = 2.0f; // a second
constexpr float GravityConstant = 20.0f;
constexpr float WalkStickToGroundPower = 10.0f; // a second
constexpr double WalkJumpDelay = 0.25;          // seconds
constexpr int HighFrictionConstraints = LockPositionX | LockPositionZ | LockRotationX | LockRotationZ;
constexpr int WalkZeroFrictionConstraints = LockRotationX | LockRotationZ;
constexpr float YInputForSprint = 1.2f;
constexpr float YInputForSprintWithoutStamina = 1.0f;
constexpr float stepLength = 0.6f;
constexpr float LoudLandingSpeed = 4.0f; // metres a second
constexpr float lowInputMultiplier = 4.0f;
constexpr float moveTreshold = 0.1f;
constexpr float AnimatorDampTime = 0.1f; // seconds, as the next
constexpr double AnimatorAirTime = 0.1;
constexpr float RunCycleLegOffset = 0.2f; // of the cycle
constexpr float BlockedSpeed = 0.4f;      // metres a second
constexpr float MaxBlockedTime = 0.3f;    // seconds
constexpr float BlockedForward = 0.3f;    // a slow walk, which notices a free way

constexpr int walkForwardHash = AnimatorHash("Forward");
constexpr int walkSideHash = AnimatorHash("Side");
constexpr int walkOnGroundHash = AnimatorHash("OnGround");
constexpr int walkJumpHash = AnimatorHash("Jump");
constexpr int jumpLegHash = AnimatorHash("JumpLeg");
constexpr int walkAimHash = AnimatorHash("Aim");
constexpr int jumpAsideHash = AnimatorHash("JumpAside");
constexpr int jumpAsideCivilianHash = AnimatorHash("JumpAsideCivilian");
}

HumanoidMovementController::HumanoidMovementController(PhysicsMaterial* highFrictionMaterial,
                                                       PhysicsMaterial* zeroFrictionMaterial, LayerMask groundLayerMask,
                                                       ISoundManager& soundManager)
    : highFrictionMaterial(highFrictionMaterial), zeroFrictionMaterial(zeroFrictionMaterial),
      groundLayerMask(groundLayerMask), soundManager(soundManager)
{
}

void HumanoidMovementController::Init(Rigidbody& rigidbody, SceneObject& transform, Collider& collider,
                                      Animator& animator)
{
    controlledRigidbody = &rigidbody;
    controlledTransform = &transform;
    mainCollider = &collider;
    controlledAnimator = &animator;
}

void HumanoidMovementController::DeInit()
{
    haveAdditionalJump = false;
    additionalJumpForceVector = {};
}

void HumanoidMovementController::ApplyAdditionalJump(const Vector3& velocity)
{
    additionalJumpForceVector = velocity;
    haveAdditionalJump = true;
}

float HumanoidMovementController::JumpSpeed() const
{
    return (additionalJumpForce + 1.0f) * DefaultJumpPower;
}

void HumanoidMovementController::MoveProcess(HumanoidMovementInput input)
{
    Vector3 velocity = controlledRigidbody->Velocity();
    if (input.sprintInput && !input.aimInput)
        input.forwardInput = AdditionalSprintCondition() ? YInputForSprint : YInputForSprintWithoutStamina;
    const Vector3 ahead = input.lookDirection.Flat().Normalised();
    const Vector3 move = ahead * input.forwardInput + Cross(ahead, -Vector3::Up) * input.sideInput;

    if (onGround && velocity.Length() > moveTreshold)
        PlayFootsteps(input.forwardInput, input.sideInput);
    Turn(input, move);
    CheckGround(velocity);
    SetFriction(move);
    if (onGround)
        ControlOnGround(input, move, velocity);
    else
        ControlInAir(move, velocity);
    UpdateAnimator(input, move, velocity);
    if (input.sprintInput && onGround)
        OnSprint();

    controlledTransform->SetRotation(Quaternion::Euler(0.0f, controlledTransform->EulerAngles().y, 0.0f));
    controlledRigidbody->SetVelocity(velocity);
    controlledRigidbody->SetAngularVelocity({}); // whoever was grazed would spin until his next jump
}

void HumanoidMovementController::PlayFootsteps(float forward, float strafe)
{
    float rate = 2.0f * std::max(forward, strafe);
    if (rate <= stepLength)
        rate /= lowInputMultiplier;
    if (rate <= moveTreshold)
        return;
    if (timeToClipEnd > 0.0f)
    {
        timeToClipEnd -= rate * Time::Delta();
        return;
    }
    soundManager.Play(FootstepSound(ground), *controlledTransform, 1.0f);
    timeToClipEnd = stepLength;
}

void HumanoidMovementController::Turn(const HumanoidMovementInput& input, const Vector3& move)
{
    float degrees;
    if (input.aimInput)
    {
        const Vector3 look = controlledTransform->ToLocalDirection(input.lookDirection);
        degrees = std::atan2(look.x, look.z) * RadiansToDegrees;
    }
    else
    {
        const Vector3 local = controlledTransform->ToLocalDirection(move);
        const float speed = Lerp(WalkMinExtraTurnSpeed, WalkMaxExtraTurnSpeed, local.z);
        degrees = std::atan2(local.x, local.z) * speed * Time::Delta();
    }
    if (input.jumperMovement)
        degrees *= JumperTurnSpeedMultiplyer;
    controlledTransform->Rotate(degrees, Vector3::Up);
}

void HumanoidMovementController::CheckGround(const Vector3& velocity)
{
    if (velocity.y < JumpSpeed() * 0.5f)
    {
        RaycastHit hit;
        const bool wasOnGround = onGround;
        onGround = FindGroundUnderfoot(controlledTransform->Position(), groundLayerMask, hit);
        if (onGround)
        {
            ground = hit.collider->Material();
            if (!wasOnGround && velocity.y < -LoudLandingSpeed)
                soundManager.Play("Move/Land", *controlledTransform, 1.0f);
            SnapToGround(velocity, hit);
        }
        controlledRigidbody->SetUsesGravity(!onGround);
    }
    if (!onGround)
        lastAirTime = Time::Now();
}

void HumanoidMovementController::SnapToGround(const Vector3& velocity, const RaycastHit& hit)
{
    if (velocity.y > 0.0f)
        return;
    const Vector3 position = controlledTransform->Position();
    const float step = Time::Delta() * WalkStickToGroundPower * Distance(position, hit.point);
    controlledTransform->SetPosition(MoveTowards(position, hit.point, step));
    onStickToGround = true;
}

void HumanoidMovementController::SetFriction(const Vector3& move)
{
    const bool isHeld = onGround && move.SquaredLength() == 0.0f && !onStickToGround;
    mainCollider->SetMaterial(isHeld ? highFrictionMaterial : zeroFrictionMaterial);
    controlledRigidbody->SetLocks(isHeld ? HighFrictionConstraints : WalkZeroFrictionConstraints);
}

void HumanoidMovementController::ControlOnGround(const HumanoidMovementInput& input, const Vector3& move,
                                                 Vector3& velocity)
{
    velocity.y = 0.0f; // the animation carries the body over the ground
    if (input.jumpInput && Time::Now() > lastAirTime + WalkJumpDelay && AdditionalJumpCondition())
    {
        onGround = false;
        velocity = {move.x * DefaultJumpPower, JumpSpeed(), move.z * DefaultJumpPower};
        OnJump();
    }
    AddPendingJump(velocity);
}

void HumanoidMovementController::ControlInAir(const Vector3& move, Vector3& velocity)
{
    const float share = AirControllPower * Time::Delta();
    velocity.x = Lerp(velocity.x, move.x * AirSpeed, share);
    velocity.z = Lerp(velocity.z, move.z * AirSpeed, share);
    controlledRigidbody->SetUsesGravity(true);
    controlledRigidbody->AddForce(Physics::Gravity() * (1.0f - GravityConstant * gravityReduce),
                                  ForceMode::Acceleration);
    AddPendingJump(velocity);
}

void HumanoidMovementController::AddPendingJump(Vector3& velocity)
{
    if (!haveAdditionalJump)
        return;
    onGround = false;
    velocity += additionalJumpForceVector;
    haveAdditionalJump = false;
}

void HumanoidMovementController::UpdateAnimator(const HumanoidMovementInput& input, const Vector3& move,
                                                const Vector3& velocity)
{
    Animator& animator = *controlledAnimator;
    EndJumpAside();
    animator.SetRootMotion(onGround);

    const Vector3 local = controlledTransform->ToLocalDirection(move);
    float forward = std::clamp(input.aimInput ? input.forwardInput : local.z, -1.0f,
                               input.sprintInput ? YInputForSprint : YInputForSprintWithoutStamina);
    if (IsBlocked(move, velocity))
        forward = std::min(forward, BlockedForward);
    animator.SetFloat(walkForwardHash, forward, AnimatorDampTime, Time::Delta());
    animator.SetFloat(walkSideHash, input.aimInput ? input.sideInput : local.x, AnimatorDampTime, Time::Delta());
    animator.SetBool(walkOnGroundHash, onGround);
    animator.SetBool(walkAimHash, input.aimInput);
    if (!onGround || Time::Now() < lastAirTime + AnimatorAirTime)
        animator.SetFloat(walkJumpHash, velocity.y);
    if (onGround)
    {
        const float cycle = Repeat(animator.CurrentState().normalisedTime + RunCycleLegOffset, 1.0f);
        animator.SetFloat(jumpLegHash, cycle < 0.5f ? forward : -forward);
    }

    if (!input.jumpAsideInput)
        return;
    animator.SetTrigger(JumpAsideHash());
    onJumpAside = true;
    jumpAsideFrame = Time::FrameCount();
}

// Nobody runs on the spot before a wall.
bool HumanoidMovementController::IsBlocked(const Vector3& move, const Vector3& velocity)
{
    const bool isStopped = onGround && Dot(velocity, move.Normalised()) < BlockedSpeed;
    blockedTime = isStopped && !move.IsZero() ? blockedTime + Time::Delta() : 0.0f;
    return blockedTime > MaxBlockedTime;
}

int HumanoidMovementController::JumpAsideHash() const
{
    return fraction == FractionType::Civilian ? jumpAsideCivilianHash : jumpAsideHash;
}

// The animator learns of the jump in the frame after the order.
void HumanoidMovementController::EndJumpAside()
{
    if (!onJumpAside || jumpAsideFrame == Time::FrameCount() || controlledAnimator->IsInTransition() ||
        controlledAnimator->CurrentState().nameHash == JumpAsideHash())
        return;
    onJumpAside = false;
    if (onJumpAsideAction)
        onJumpAsideAction();
}
