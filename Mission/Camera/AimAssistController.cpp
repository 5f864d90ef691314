#include "Mission/Camera/AimAssistController.h"

#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Pedestrian/IPedestrianManager.h"

namespace
{
constexpr float MaxAngleDiffForAssist = 2.0f; // degrees
constexpr float LookToTapPointPeriod = 0.5f;  // seconds
constexpr float TurnSpeed = 540.0f;           // degrees a second
constexpr float SlowDown = 0.4f;
constexpr double MinLockTime = 0.2; // seconds under the crosshair: whoever runs past does not take the view along
}

AimAssistController::AimAssistController(ICameraManager& cameraManager, INPCManager& npcManager,
                                         IPedestrianManager& pedestrianManager, const Camera& gameCamera)
    : cameraManager(cameraManager), npcManager(npcManager), pedestrianManager(pedestrianManager), gameCamera(gameCamera)
{
}

bool AimAssistController::IsPerson(int id) const
{
    return id != -1 && (npcManager.IsContainsParentId(id) || pedestrianManager.IsContainsParentId(id));
}

void AimAssistController::ClickedOnScreen(const Vector3& screenPoint)
{
    if (tapTargetID != -1)
        return;
    const CameraRayResult result = cameraManager.CastCameraRayByScreenPoint(screenPoint);
    if (!IsPerson(result.hittedId))
        return;
    tapTargetID = result.hittedId;
    tapPoint = result.raycastHit.point;
    tapTime = Time::Now();
}

void AimAssistController::TurnTo(const Vector3& place)
{
    turnPoint = place;
}

void AimAssistController::StopTurning()
{
    tapTargetID = -1;
    turnPoint.reset();
}

bool AimAssistController::MayLock(int id) const
{
    if (npcManager.IsContainsParentId(id))
        return true;
    return pedestrianManager.IsContainsParentId(id) && (tapTargetID == -1 || tapTargetID == id);
}

Vector3 AimAssistController::DirectionTo(const Vector3& point) const
{
    return (point - gameCamera.Object().Position()).Normalised();
}

void AimAssistController::ProcessCameraFocus()
{
    const CameraRayResult focus = cameraManager.GetCameraFocus(-1.0f);
    const int id = focus.hittedId;
    const bool isStale = Time::SinceSceneLoad() - focus.time > Time::Delta();
    if (isStale || id != lockTargetID)
        BreakLocking();
    if (id == -1 || !focus.objectCollider || !MayLock(id))
        return BreakLocking();

    if (lockTargetID != id)
        lockTime = Time::Now();
    lockTarget = &focus.objectCollider->Object();
    lockTargetID = id;
    isTargetLocked = true;
}

void AimAssistController::BreakLocking()
{
    lockTargetID = -1;
    isTargetLocked = false;
    dirToLockTarget = Vector3::Zero;
}

Vector2 AimAssistController::GetCorrectedInput(Vector2 input, bool isAiming, bool& needUseRawInput)
{
    needUseRawInput = false;

    // An angle in degrees, divided by this, is the input that turns by it in this frame.
    const float scale = cameraManager.GetSpeedMultiplier() * Time::Delta() * RadiansToDegrees;
    const bool canTurn = scale > 0.0f; // not while the game is paused

    const float passedTime = static_cast<float>(Time::Now() - tapTime);
    if (passedTime > LookToTapPointPeriod)
        tapTargetID = -1;
    else if (tapTargetID != -1 && canTurn)
    {
        input = InputToTapPoint(passedTime, scale);
        needUseRawInput = true;
    }

    if (input != Vector2::Zero)
        turnPoint.reset();
    else if (turnPoint && canTurn)
    {
        needUseRawInput = true;
        return {InputToTurnPoint(scale), 0.0f};
    }

    if (isTargetLocked)
    {
        input.x *= SlowDown;
        if (!isAiming && pedestrianManager.IsContainsParentId(lockTargetID))
            dirToLockTarget = Vector3::Zero; // taken anew in the next frame
        else if (canTurn)
            FollowLockTarget(input, needUseRawInput, scale);
    }
    return input;
}

Vector2 AimAssistController::InputToTapPoint(float passedTime, float scale) const
{
    const SceneObject& camera = gameCamera.Object();
    const Vector3 forward = camera.Forward();
    const float share = ShareInFrame(passedTime / LookToTapPointPeriod, Time::Delta());
    const Vector3 goal = Lerp(forward, DirectionTo(tapPoint), share);
    const auto angleAbout = [&](const Vector3& axis)
    { return SignedAngle(ProjectOnPlane(goal, axis), ProjectOnPlane(forward, axis), axis); };
    return {angleAbout(camera.Up()) / scale, -angleAbout(camera.Right()) / scale};
}

float AimAssistController::InputToTurnPoint(float scale)
{
    const SceneObject& camera = gameCamera.Object();
    const float angle = SignedAngle(DirectionTo(*turnPoint).Flat(), camera.Forward().Flat(), Vector3::Up);
    const float step = TurnSpeed * Time::Delta();
    if (std::abs(angle) <= step)
        turnPoint.reset();
    return std::clamp(angle, -step, step) / scale;
}

// In each frame, since he glides between the physics steps.
void AimAssistController::FollowLockTarget(Vector2& input, bool& needUseRawInput, float scale)
{
    if (!lockTarget)
        return;
    const Vector3 direction = DirectionTo(lockTarget->Position());
    if (dirToLockTarget.IsZero() || Time::Now() - lockTime < MinLockTime)
    {
        dirToLockTarget = direction;
        return;
    }
    const float angle = SignedAngle(dirToLockTarget, direction, -gameCamera.Object().Up());
    if (angle == 0.0f || std::abs(angle) > MaxAngleDiffForAssist)
        return;
    if (input.x != 0.0f)
    {
        // The player turns. Even a fast swipe is a small number; it needs the response curve, which an exact turn
        // skips.
        dirToLockTarget = Vector3::Zero; // taken anew in the next frame
        return;
    }
    needUseRawInput = true;
    dirToLockTarget = direction;
    input.x = angle / scale;
}
