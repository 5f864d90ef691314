#include "Mission/Camera/Behaviour/ThirdPersonCarCameraBehaviour.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraDummy.h"

static const ComponentClass<ThirdPersonCarCameraBehaviour> componentClass{"ThirdPersonCarCameraBehaviour"};

namespace
{
constexpr float CarCameraMoveThreshold = 1.6e-3f;       // squared, in metres a step: so slowly others push it
constexpr float CarCameraOnActivateRotatePeriod = 1.0f; // seconds, as the next two
constexpr float CarCameraTimeBeforeAutoRotation = 0.5f;
constexpr float SmoothRotationTime = 0.2f;
constexpr float LargestLag = 30.0f;          // degrees; beyond, it turns no faster, such as behind a car that spins
constexpr float DrivingAhead = 0.5f;         // cosine between where it looks and where it goes
constexpr float Tumbling = 0.5f;             // how upright a vehicle is at most that has no side to look from
constexpr float NearerWhenBackingUp = 0.07f; // at most, as a share of the distance
constexpr float UsualPlace = 0.4f;           // at most, from the middle of the picture to its side
constexpr float ReturnRate = 8.0f;           // a second, of what is beyond
constexpr float SteepestView = 0.35f;        // sine of the angle that it looks along up or down a slope
constexpr float UsualCarModelLength = 5.0f;
constexpr float ProportionalOFWidthForFullUpCamera = 0.75f;
constexpr float HeightOverRoof = 0.4f; // metres, of a camera that an obstacle pushes against the vehicle
constexpr float OverHead = 0.6f;       // of what lifts the view over those who sit in the open, when it is near
constexpr float RiderWidth = 1.2f;     // metres, with the room around him
constexpr float LedgeDepth = 0.35f;    // metres that ledges and shop signs stand out from walls; they stop nothing
constexpr float CrashDepth = 0.2f;     // metres that a crash presses a vehicle into a wall, for a moment
}

void ThirdPersonCarCameraBehaviour::CarCameraConfig::Describe(Fields& fields)
{
    fields("configName", configName)("additionalOffset", additionalOffset);
}

void ThirdPersonCarCameraBehaviour::Describe(Fields& fields)
{
    fields("defaultConfig", defaultConfig)("cameraTargetOffset", cameraTargetOffset);
    fields("maxSpeedForElongation", maxSpeedForElongation);
    fields("xSpeed", inputParameters.xSpeed)("ySpeed", inputParameters.ySpeed)("speedMult", inputParameters.speedMult);
    fields("yLimitMax", inputParameters.yLimitMax)("yLimitMin", inputParameters.yLimitMin);
    fields("configs", configs)("cameraFovControllerSettings", cameraFovControllerSettings);
}

std::string_view ThirdPersonCarCameraBehaviour::GetName() const
{
    return CameraBehaviourNames::ThirdPersonCarCameraName;
}

void ThirdPersonCarCameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target)
{
    CameraBehaviour::OnActivate(newReferences, target);
    lastTargetPos = Vector3::Zero; // the first step goes all the way
    rotationByInput.Take(references.cameraDummy->GetPosture().rotation);
    activateTime = Time::Now();
}

void ThirdPersonCarCameraBehaviour::OnDeactivate()
{
    CameraBehaviour::OnDeactivate();
    isHaveBounds = false;
}

void ThirdPersonCarCameraBehaviour::SetNewTarget(SceneObject* target)
{
    lastTargetPos = target ? target->Position() : Vector3::Zero;
}

void ThirdPersonCarCameraBehaviour::SetConfig(std::string_view configName, bool)
{
    const auto found = std::ranges::find(configs, configName, &CarCameraConfig::configName);
    currentConfig = found != configs.end() ? &*found : &defaultConfig;
}

void ThirdPersonCarCameraBehaviour::SetTargetBounds(const Vector3& center, const Vector3& size)
{
    isHaveBounds = true;
    bounds = {center, size};
    const float height = size.y - 0.12f;
    const Vector3 extents = Vector3{size.x - 0.4f, height, size.z - 0.4f} * 0.5f;
    targetBounds = {{0.0f, height, 0.0f}, extents};
    followBounds = {center, extents - Vector3::Forward * CrashDepth}; // a view that begins in a wall doesn't notice it

    float halfWidth, halfHeight;
    references.cameraManager->GetNearClipPlaneSize(halfWidth, halfHeight);
    yNearTheWall = height + halfHeight;
}

Vector3 ThirdPersonCarCameraBehaviour::Offset() const
{
    const float sizeCoef = isHaveBounds ? targetBounds.Size().z / UsualCarModelLength : 1.0f;
    return cameraTargetOffset * sizeCoef + currentConfig->additionalOffset;
}

float ThirdPersonCarCameraBehaviour::BackOffset() const
{
    const float offset = Offset().z;
    return offset == 0.0f ? 1.0f : offset;
}

float ThirdPersonCarCameraBehaviour::HalfWidth() const
{
    float halfWidth, halfHeight;
    references.cameraManager->GetNearClipPlaneSize(halfWidth, halfHeight);
    return halfWidth;
}

void ThirdPersonCarCameraBehaviour::Follow(const SceneObject& target)
{
    const Vector3 position = target.Position();
    targetPosDiff = position - lastTargetPos;
    lastTargetPos = position;
}

// Rotation

Quaternion ThirdPersonCarCameraBehaviour::TurnByInput(const Vector2& input, const Quaternion& current)
{
    if (isNeedChangeRotationValue)
        rotationByInput.Take(current);
    isNeedChangeRotationValue = false;
    return rotationByInput.Turn(input, inputParameters);
}

Quaternion ThirdPersonCarCameraBehaviour::ChooseRotation(const SceneObject& target, const CameraPosture& current,
                                                         const Vector2& input)
{
    if (Time::Now() - activateTime < CarCameraOnActivateRotatePeriod)
    {
        isNeedChangeRotationValue = true;
        return RotationAtStart(target, current.rotation);
    }
    if (CameraUtils::HasInput(input))
    {
        lastInputTime = Time::Now();
        return TurnByInput(input, current.rotation);
    }
    // At rest it ends its turn, unless the player has looked around since.
    const bool moves = targetPosDiff.SquaredLength() > CarCameraMoveThreshold;
    if (Time::Now() - lastInputTime > CarCameraTimeBeforeAutoRotation && (moves || isNeedChangeRotationValue))
    {
        isNeedChangeRotationValue = true;
        return RotationByTravel(target, current.rotation);
    }
    return current.rotation;
}

// The share of the way that is left grows with the time, so that most of it is behind after a third of a second.
Quaternion ThirdPersonCarCameraBehaviour::RotationAtStart(const SceneObject& target, const Quaternion& current) const
{
    const Quaternion goal = Quaternion::LookRotation(target.Forward() * BackOffset() - Vector3::Up * Offset().y);
    return Slerp(current, goal, static_cast<float>(Time::Now() - activateTime));
}

// A vehicle that backs up, or is pushed aside or up, is still seen from behind, and one that falls doesn't pull the
// view down with it. While one tumbles, the view keeps its direction.
Quaternion ThirdPersonCarCameraBehaviour::RotationByTravel(const SceneObject& target, const Quaternion& current)
{
    if (target.Up().y < Tumbling)
    {
        rotVelDamp = {};
        return current;
    }
    Vector3 travel = targetPosDiff.Normalised();
    if (targetPosDiff.SquaredLength() <= CarCameraMoveThreshold ||
        Dot(travel.Flat(), target.Forward().Flat()) < DrivingAhead)
        travel = target.Forward();
    travel.y = std::clamp(travel.y, -SteepestView, SteepestView);
    const Vector3 look = travel.Normalised() * BackOffset() - Vector3::Up * Offset().y;
    Quaternion goal = Quaternion::LookRotation(look);
    if (const float lag = Angle(current, goal); lag > LargestLag)
        goal = Slerp(current, goal, LargestLag / lag);
    return CameraUtils::WithoutRoll(CameraUtils::SmoothDamp(current, goal, rotVelDamp, SmoothRotationTime));
}

// Position

CameraPosture ThirdPersonCarCameraBehaviour::ProceedCameraPosture(SceneObject& target,
                                                                  const CameraPosture& currentPosture,
                                                                  const Vector2& input, bool)
{
    Follow(target);
    const Quaternion rotation = ChooseRotation(target, currentPosture, input);

    const float height = Offset().y + (isHaveBounds ? targetBounds.Size().y : 0.0f);
    Vector3 followPoint = target.Position() + Vector3::Up * height;
    Vector3 desired = followPoint - rotation.Forward() * BackOffset();
    if (isHaveBounds)
        followPoint = FollowPointOnBounds(target, desired);

    references.cameraDummy->SetPosture({desired, rotation});
    float obstacleOffset;
    if (references.cameraDummy->PostureIsClear(&target, followPoint, obstacleOffset))
    {
        // A fast car, and a camera that is far away, close the gap faster.
        const float speed = targetPosDiff.Length() / Time::UnscaledDelta() / maxSpeedForElongation;
        Vector3 position = currentPosture.position;
        // The nearer a vehicle that backs up comes, the more the camera goes along. Else a bicycle would run into it.
        const float nearer = Dot(position - desired, rotation.Forward()) / BackOffset();
        if (Dot(targetPosDiff, rotation.Forward()) < 0.0f)
            position += targetPosDiff * InverseLerp(0.0f, NearerWhenBackingUp, nearer);
        const float gap = Distance(position, desired);
        const float part = std::max(1.0f, speed) * std::max(1.0f, gap) * Time::Delta();
        position = Lerp(position, desired, part);

        // It cuts bends. Where the picture is narrow, as on a phone that is held upright, it would lose the vehicle.
        const Vector3 right = rotation.Right();
        const float aside = Dot(desired - position, right);
        const float limit = BackOffset() * PictureEdge() * UsualPlace;
        const float beyond = aside - std::clamp(aside, -limit, limit);
        return {position + right * (beyond * ReturnRate * Time::Delta()), rotation};
    }
    // Towards the vehicle, since there nothing else is in the way.
    desired = MoveTowards(desired, followPoint + Vector3::Up * HeightOverRoof,
                          obstacleOffset + references.cameraDummy->GetSize()) +
              references.cameraDummy->GetLastCollisionNormal() * (HalfWidth() + LedgeDepth);
    return {desired + OffsetByBounds(target, followPoint, desired), rotation};
}

// The point of the vehicle that is nearest to the camera, so that the vehicle itself is never in between.
Vector3 ThirdPersonCarCameraBehaviour::FollowPointOnBounds(const SceneObject& target, const Vector3& desired) const
{
    return target.ToWorldPoint(followBounds.ClosestPoint(target.ToLocalPoint(desired)));
}

// Lifts a camera that is pushed against the vehicle over its roof, or over the head of who sits on it.
Vector3 ThirdPersonCarCameraBehaviour::OffsetByBounds(const SceneObject& target, const Vector3& followPoint,
                                                      const Vector3& position) const
{
    const float distance = Distance(followPoint, position) * ProportionalOFWidthForFullUpCamera;
    const float width = std::max(targetBounds.Size().x, RiderWidth);
    const float height = target.ToLocalPoint(position).y;
    const float top = yNearTheWall + OverHead * currentConfig->additionalOffset.y;
    if (distance > width || height > top)
        return Vector3::Zero;
    return Vector3::Up * ((top - height) * Clamp01(width - distance));
}
