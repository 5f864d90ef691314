#include "Mission/Ability/WallClimb/WallClimbPlayerActor.h"

#include "Common/Input/IInputManager.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Log/Log.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Ability/WallClimb/WallClimbAbilityParametrs.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SwimmingActor/ISwimmingPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Water/IWaterManager.h"

#include <cmath>
#include <stdexcept>

static const ComponentClass<WallClimbPlayerActor> componentClass{"WallClimbPlayerActor", Singleton};

namespace
{
constexpr int UpAnimationHash = AnimatorHash("Forward");
constexpr int SideAnimationHash = AnimatorHash("Side");
constexpr int OnGroundAnimationHash = AnimatorHash("OnGround");
constexpr int AimAnimationHash = AnimatorHash("Aim");
constexpr int FightAnimationHash = AnimatorHash("Fight");
constexpr int StaminaAnimationHash = AnimatorHash("Stamina");
constexpr int JumpAnimationHash = AnimatorHash("Jump");
constexpr int JumpLegAnimationHash = AnimatorHash("JumpLeg");

constexpr float AngleMagnitudeThreshold = 15.0f; // degrees
constexpr float RoofClambSpeed = 15.0f;          // the part of the way that is left, a second
constexpr float JumpOnRoofTime = 2.5f;           // seconds
constexpr float JumpOnRoofAnimation = 5.0f;
constexpr float MinDistanceToStop = 0.3f; // square metres from the edge of the roof, and from the place on it
constexpr float MinDistanceToStand = 0.01f;
constexpr float MinDropWaterOffset = 0.5f; // metres
constexpr float StepUp = 0.1f;             // metres off the wall onto the ground, as the next
constexpr float StepBack = 0.3f;
}

void WallClimbPlayerActor::Describe(Fields& fields)
{
    fields("animatorController", animatorController)("exitLayerMask", exitLayerMask);
}

// Beginning and end

void WallClimbPlayerActor::Play()
{
    constexpr const char* message = "Нельзя использовать данный метод на WallClimbPlayerActor, используйте "
                                    "Play(WallClimbAbilityParametrs)";
    Log::Error(message);
    throw std::logic_error(message);
}

void WallClimbPlayerActor::Play(const WallClimbAbilityParametrs& parametrs)
{
    Begin();
    run = {.currentState = State::WallClimb, .parametrs = &parametrs};
    ListenToMoveInput();
    Listen(InputType::Sprint, &WallClimbPlayerActor::OnSprint);
    InitBody();

    // Until the ability tells more.
    run.normal = -playerManager->GetPlayerTransform().Forward();
    run.distanceToWall = parametrs.climbDistance;

    cameraManager->SetMode(CameraBehaviourNames::WallClimbingCameraName, "Default", false);
    defaultView->ChangeRightControlPanel(RightControllPanelType::Climb);
    defaultView->ToggleCrosshair(true);
}

void WallClimbPlayerActor::InitBody()
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    presenter.GetRigidbody()->SetUsesGravity(false);
    presenter.SetAnimatorController(*animatorController);
    presenter.ShowWeapon(false);
    Animator& animator = presenter.GetAnimator();
    animator.SetBool(OnGroundAnimationHash, true);
    animator.SetBool(AimAnimationHash, false);
    animator.SetBool(FightAnimationHash, false);
    animator.SetFloat(StaminaAnimationHash, 0.0f);
    animator.SetRootMotion(false);
    AbortRopeShot();
    roofChecker.Init(presenter.GetTransform(), exitLayerMask);
}

void WallClimbPlayerActor::OnStop()
{
    run.currentState = State::Inactive;
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    presenter.GetRigidbody()->SetUsesGravity(true);
    presenter.GetTransform().SetForward(presenter.GetTransform().Forward().Flat());
    presenter.ShowWeapon(true);
}

// Told by the ability

void WallClimbPlayerActor::WallInfo(const Vector3& normal, float distanceToWall)
{
    run.normal = normal;
    run.distanceToWall = distanceToWall;
}

void WallClimbPlayerActor::StopClimbing(bool onGround)
{
    if (run.currentState != State::WallClimb)
        return;
    LeaveWall(onGround);
    if (run.currentState != State::Jump)
        return;
    if (run.isInWater)
        GoOnAs(*swimmingPlayerActor);
    else
        GoOnAs(*defaultPlayerActor);
}

void WallClimbPlayerActor::LeaveWall(bool onGround)
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    SceneObject& transform = presenter.GetTransform();
    if (onGround)
    {
        run.currentState = State::EndWallClimbProcess;
        transform.SetPosition(transform.Position() + transform.Up() * StepUp - transform.Forward() * StepBack);
        presenter.GetRigidbody()->SetVelocity({});
        return;
    }
    if (!roofChecker.CheckExitOnRoof(run.exitPoints))
    {
        run.currentState = State::Jump;
        return SetJumpVelocity();
    }
    run.currentState = State::EnterToRoof;
    run.currentExitPointIndex = 0;
    run.timer = JumpOnRoofTime;
    presenter.GetRigidbody()->SetVelocity({});
    presenter.GetAnimator().SetBool(OnGroundAnimationHash, false);
    presenter.GetAnimator().SetFloat(JumpAnimationHash, JumpOnRoofAnimation);
    presenter.GetAnimator().SetFloat(JumpLegAnimationHash, 0.0f);
}

void WallClimbPlayerActor::SetJumpVelocity()
{
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    const Vector3 up = presenter.GetTransform().Up();
    presenter.GetRigidbody()->SetVelocity(run.toRoof ? up * run.parametrs->roofJumpVelocity
                                                     : run.normal * run.parametrs->wallJumpHVelocity +
                                                           up * run.parametrs->wallJumpVVelocity);
}

// Each frame

void WallClimbPlayerActor::ProcessUpdate()
{
    if (run.currentState == State::EnterToRoof)
        return MoveOntoRoof();
    if (run.currentState != State::EndWallClimbProcess)
        return;
    Animator& animator = playerManager->GetCurrentPlayerPresenter().GetAnimator();
    animator.SetBool(OnGroundAnimationHash, true);
    animator.SetFloat(JumpAnimationHash, 0.0f);
    animator.SetFloat(JumpLegAnimationHash, 0.0f);
    GoOnAs(*defaultPlayerActor);
}

// Quickly past the edge, then all the way: who stopped short would fall down again.
void WallClimbPlayerActor::MoveOntoRoof()
{
    SceneObject& transform = playerManager->GetPlayerTransform();
    run.timer -= Time::Delta();
    if (run.timer <= 0.0f)
    {
        run.currentState = State::EndWallClimbProcess;
        return transform.SetPosition(run.exitPoints.back());
    }
    const Vector3& exitPoint = run.exitPoints[run.currentExitPointIndex];
    transform.SetPosition(Lerp(transform.Position(), exitPoint, Time::Delta() * RoofClambSpeed));

    const bool isLast = run.currentExitPointIndex + 1 == run.exitPoints.size();
    if (SquaredDistance(transform.Position(), exitPoint) >= (isLast ? MinDistanceToStand : MinDistanceToStop))
        return;
    if (isLast)
        run.currentState = State::EndWallClimbProcess;
    else
        ++run.currentExitPointIndex;
}

// Each physics step

void WallClimbPlayerActor::ProcessFixedUpdate()
{
    if (run.currentState != State::WallClimb)
        return;
    FaceWall();
    Move();
    run.isInWater = waterManager->IsDeep(GetPlayerPosition() + Vector3::Up * MinDropWaterOffset);
    if (run.isInWater)
        StopClimbing(false);
}

void WallClimbPlayerActor::FaceWall()
{
    SceneObject& transform = playerManager->GetPlayerTransform();
    const Quaternion rotation = transform.Rotation();
    const Quaternion target = Quaternion::FromTo(-rotation.Forward(), run.normal) * rotation;
    const bool isCorner =
        std::abs(DeltaAngle(rotation.EulerAngles().y, target.EulerAngles().y)) > AngleMagnitudeThreshold;
    if (isCorner && !run.changingSideProcess)
        run.changingSideDirection = moveInput.x > 0.0f ? 1.0f : -1.0f;
    run.changingSideProcess = isCorner;
    transform.SetRotation(Slerp(rotation, target, Time::Delta() * run.parametrs->rotateSpeed));
    // The blow of an arrival by rope would turn the player from the wall, and so along it.
    playerManager->GetCurrentPlayerPresenter().GetRigidbody()->SetAngularVelocity({});
}

void WallClimbPlayerActor::Move()
{
    const WallClimbAbilityParametrs& parametrs = *run.parametrs;
    float up = moveInput.y;
    float upSpeed = parametrs.verticalSpeed;
    float side = run.changingSideProcess ? run.changingSideDirection : moveInput.x;
    if (run.onSprint)
    {
        up = 1.0f;
        upSpeed = parametrs.sprintVerticalSpeed;
        side = 0.0f;
        playerManager->ConfirmStaminaAction(StaminaActionType::Sprint);
    }
    IPlayerPresenter& presenter = playerManager->GetCurrentPlayerPresenter();
    const SceneObject& transform = presenter.GetTransform();
    const Vector3 climbDirection = Vector3{transform.Up().x, transform.Up().y, 0.0f}.Normalised();
    const float towardsWall = run.distanceToWall - parametrs.climbDistance;
    presenter.GetRigidbody()->SetVelocity(climbDirection * up * upSpeed +
                                          (transform.Right() * side + transform.Forward() * towardsWall) *
                                              parametrs.horizontalSpeed);
    presenter.GetAnimator().SetFloat(UpAnimationHash, up);
    presenter.GetAnimator().SetFloat(SideAnimationHash, side);
}

// What happens to the player

void WallClimbPlayerActor::OnPlayerCollisionEnter(int, int otherID, const Collision& collision)
{
    FallIfHitHard(otherID, collision);
}

// The rope

void WallClimbPlayerActor::OnRopeShootStart(const Vector3& target)
{
    GoOnAs(*defaultPlayerActor);
    dynamic_cast<IAvailableToRopeShootActor&>(*defaultPlayerActor).OnRopeShootStart(target);
}

// The player has reached a wall before the rope has.
void WallClimbPlayerActor::StartRopeFly(const Vector3&, const Vector3&,
                                        RopeVisualController& ropeVisualControllerInstance)
{
    ropeVisualControllerInstance.Disable();
    SetJumpVelocity();
}
