#include "Mission/Camera/Behaviour/FreeFallCameraBehaviour.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraDummy.h"

#include <algorithm>

static const ComponentClass<FreeFallCameraBehaviour> componentClass{"FreeFallCameraBehaviour"};

namespace
{
constexpr float FallCameraMoveThreshold = 1e-4f;             // squared, in metres
constexpr float FallCameraSmoothChangeDistancePeriod = 0.5f; // seconds

// Leaves out what would lead further out of the limits.
float Limited(float input, float angle, float min, float max)
{
    return (angle < min && input <= 0.0f) || (angle > max && input >= 0.0f) ? 0.0f : input;
}
}

void FreeFallCameraBehaviour::Config::Describe(Fields& fields)
{
    fields("configType", configType)("enableAutoRotation", enableAutoRotation);
    fields("additionalDistance", additionalDistance)("targetOffset", targetOffset)("cameraOffset", cameraOffset);
    fields("cameraOffsetBounds", cameraOffsetBounds)("rotationSpeedDifference", rotationSpeedDifference);
    fields("cameraTimeOut", cameraTimeOut);
    fields("yLimitMax", yLimitMax)("yLimitMin", yLimitMin)("xLimitMax", xLimitMax)("xLimitMin", xLimitMin);
}

void FreeFallCameraBehaviour::Describe(Fields& fields)
{
    fields("defaultConfig", defaultConfig)("configs", configs)("distance", distance)("rotationSpeed", rotationSpeed);
    fields("xSpeed", inputParameters.xSpeed)("ySpeed", inputParameters.ySpeed);
    fields("speedMultiplier", inputParameters.speedMult);
    fields("cameraFovControllerSettings", cameraFovControllerSettings);
}

std::string_view FreeFallCameraBehaviour::GetName() const
{
    return CameraBehaviourNames::FreeFallCameraName;
}

void FreeFallCameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target)
{
    CameraBehaviour::OnActivate(newReferences, target);
    oldRotation = references.cameraDummy->GetPosture().rotation;
    rotationByInput.Take(oldRotation);
    inputParameters.yLimitMin = -90.0f; // the limits of the configurations are narrower
    inputParameters.yLimitMax = 90.0f;
    rotationTimeOutTimer = 0.0f;
    prevTargetPosition = {};
}

void FreeFallCameraBehaviour::OnDeactivate()
{
    CameraBehaviour::OnDeactivate();
    bounds = {};
}

void FreeFallCameraBehaviour::SetNewTarget(SceneObject*)
{
    prevTargetPosition = {};
}

void FreeFallCameraBehaviour::SetTargetBounds(const Vector3& center, const Vector3& size)
{
    bounds = Bounds::FromSize(center, size);
}

BoundsInfo FreeFallCameraBehaviour::GetTargetBounds() const
{
    return bounds ? BoundsInfo{bounds->centre, bounds->Size()} : BoundsInfo{};
}

void FreeFallCameraBehaviour::SetConfig(std::string_view configName, bool onActivate)
{
    if (configName != currentConfig->configType)
    {
        const auto found = std::ranges::find(configs, configName, &Config::configType);
        currentConfig = found != configs.end() ? &*found : &defaultConfig;
        smoothChangeDistanceTimer = 0.0f;
    }
    if (onActivate)
        currentAdditionalDistance = currentConfig->additionalDistance;
}

void FreeFallCameraBehaviour::ResetCameraToDefaultPosition()
{
    prevTargetPosition = {};
    rotationTimeOutTimer = 0.0f; // else it would turn there slowly
    if (const SceneObject* target = references.cameraManager->GetFollowTarget())
        oldRotation = Quaternion::LookRotation(target->Forward().Flat());
}

void FreeFallCameraBehaviour::ChangeDistanceSmoothly()
{
    const float share = ShareInFrame(smoothChangeDistanceTimer / FallCameraSmoothChangeDistancePeriod, Time::Delta());
    currentAdditionalDistance = Lerp(currentAdditionalDistance, currentConfig->additionalDistance, share);
    smoothChangeDistanceTimer += Time::Delta();
}

CameraPosture FreeFallCameraBehaviour::ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture,
                                                            const Vector2& input, bool useRawInput)
{
    ChangeDistanceSmoothly();
    const Vector3 position = target.Position();
    const bool hasMoved =
        !prevTargetPosition || SquaredDistance(position, *prevTargetPosition) > FallCameraMoveThreshold;
    const float reach = distance + currentAdditionalDistance;
    prevTargetPosition = position;

    Quaternion rotation = oldRotation;
    if (CameraUtils::HasInput(input))
    {
        if (std::exchange(change, false))
            rotationByInput.Take(currentPosture.rotation);
        rotation = CalculateCameraRotationByInput(target, input, useRawInput);
        rotationTimeOutTimer = 0.0f;
    }
    else
    {
        if (!hasMoved && Distance(position, currentPosture.position) <= reach)
            return currentPosture;
        change = true;
        if (rotationTimeOutTimer >= currentConfig->cameraTimeOut)
            rotation = CalculateCameraRotationByTarget(target, currentPosture.rotation);
    }

    const Vector3 lookPoint = position + CameraUtils::FromFlatFrame(Quaternion::LookRotation(rotation.Forward().Flat()),
                                                                    currentConfig->targetOffset);
    Vector3 camera = lookPoint + GetOffset(rotation);
    references.cameraDummy->SetPosture({camera, rotation});
    float obstacleOffset;
    if (!references.cameraDummy->PostureIsClear(&target, FocusPoint(target, lookPoint, currentPosture.position),
                                                obstacleOffset))
    {
        float halfWidth, halfHeight;
        references.cameraManager->GetNearClipPlaneSize(halfWidth, halfHeight);
        camera += rotation.Forward() * obstacleOffset +
                  references.cameraDummy->GetLastCollisionNormal() * (halfWidth * obstacleOffset);
    }
    oldRotation = rotation;
    if (hasMoved)
        rotationTimeOutTimer += Time::Delta();
    return {camera, rotation};
}

// Nothing lies between the camera and the nearest point of the target.
Vector3 FreeFallCameraBehaviour::FocusPoint(const SceneObject& target, const Vector3& lookPoint,
                                            const Vector3& camera) const
{
    return bounds ? target.ToWorldPoint(bounds->ClosestPoint(target.ToLocalPoint(camera))) : lookPoint;
}

Vector3 FreeFallCameraBehaviour::GetOffset(const Quaternion& rotation)
{
    return rotation * Vector3{0.0f, 0.0f, -(distance + currentAdditionalDistance)};
}

Quaternion FreeFallCameraBehaviour::CalculateCameraRotationByInput(const SceneObject& target, Vector2 input,
                                                                   bool useRawInput)
{
    const Quaternion view = references.cameraManager->GetGameCameraRotation();
    const float pitch = DeltaAngle(0.0f, view.EulerAngles().x);
    const float yaw = SignedAngle(view.Forward().Flat(), target.Forward().Flat(), Vector3::Up);
    input.x = Limited(input.x, yaw, currentConfig->yLimitMin, currentConfig->yLimitMax);
    input.y = Limited(input.y, pitch, currentConfig->xLimitMin, currentConfig->xLimitMax);
    return rotationByInput.Turn(input, inputParameters, useRawInput);
}

Quaternion FreeFallCameraBehaviour::CalculateCameraRotationByTarget(const SceneObject& target,
                                                                    const Quaternion& current)
{
    if (!currentConfig->enableAutoRotation)
        return current;
    return CameraUtils::WithoutRoll(
        SwingBehind(target, current, rotationSpeed + currentConfig->rotationSpeedDifference));
}

Quaternion FreeFallCameraBehaviour::SwingBehind(const SceneObject& target, const Quaternion& current, float speed) const
{
    const Quaternion goal = Quaternion::LookRotation(target.Forward() + currentConfig->cameraOffset, target.Up());
    return Slerp(current, goal, Time::Delta() * speed);
}
