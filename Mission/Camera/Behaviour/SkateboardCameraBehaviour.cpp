#include "Mission/Camera/Behaviour/SkateboardCameraBehaviour.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraDummy.h"

#include <algorithm>
#include <utility>

static const ComponentClass<SkateboardCameraBehaviour> componentClass{"SkateboardCameraBehaviour"};

namespace
{
constexpr float SkateboardCameraMoveThreshold = 1e-4f;         // squared, in metres
constexpr double SkateboardCameraOnActivateRotatePeriod = 1.0; // seconds, as the next
constexpr double SkateboardCameraTimeBeforeAutoRotation = 1.0;
constexpr float SteepestWay = 0.6f;                 // metres up or down for each one ahead
constexpr float RiderBackHeight = 1.3f;             // metres; from the head, a near camera would look out over him
constexpr float MinObstacleOffsetDifForLerp = 0.3f; // metres
constexpr float ObstacleOfssetLerpSpeed = 2.0f;     // a second
constexpr float ClippingSafeOffset = 0.2f;          // metres
}

void SkateboardCameraBehaviour::Config::Describe(Fields& fields)
{
    fields("configName", configName)("additionalOffset", additionalOffset);
    fields("additionalDefaultRotation", additionalDefaultRotation);
}

void SkateboardCameraBehaviour::Describe(Fields& fields)
{
    fields("defaultConfig", defaultConfig)("configs", configs)("cameraTargetOffset", cameraTargetOffset);
    fields("maxSpeedForElongation", maxSpeedForElongation);
    fields("xSpeed", inputParameters.xSpeed)("ySpeed", inputParameters.ySpeed)("speedMult", inputParameters.speedMult);
    fields("yLimitMax", inputParameters.yLimitMax)("yLimitMin", inputParameters.yLimitMin);
    fields("xLimitMax", xLimitMax)("xLimitMin", xLimitMin);
    fields("cameraFovControllerSettings", cameraFovControllerSettings);
}

std::string_view SkateboardCameraBehaviour::GetName() const
{
    return CameraBehaviourNames::ScateboardCameraName;
}

void SkateboardCameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target)
{
    CameraBehaviour::OnActivate(newReferences, target);
    run = {.activateTime = Time::Now()};
}

void SkateboardCameraBehaviour::SetConfig(std::string_view configName, bool)
{
    const auto found = std::ranges::find(configs, configName, &Config::configName);
    currentConfig = found != configs.end() ? &*found : &defaultConfig;
}

CameraPosture SkateboardCameraBehaviour::ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture,
                                                              const Vector2& input, bool)
{
    const Vector3 position = target.Position();
    run.targetPosDiff = position - run.lastTargetPos.value_or(position);
    run.lastTargetPos = position;
    const Quaternion rotation = ChooseRotation(target, currentPosture.rotation, input);

    const Vector3 offset = cameraTargetOffset + currentConfig->additionalOffset;
    const Vector3 pivot = position + Vector3::Up * offset.y;
    const Vector3 desired = pivot - rotation.Forward() * (offset.z == 0.0f ? 1.0f : offset.z);
    const Vector3 clearPoint = position + Vector3::Up * RiderBackHeight;
    references.cameraDummy->SetPosture({desired, rotation});
    float obstacleOffset;
    const bool isClear = references.cameraDummy->PostureIsClear(&target, clearPoint, obstacleOffset);
    const bool hasInput = CameraUtils::HasInput(input);
    const Vector3 place = isClear ? ClearPosition(currentPosture.position, pivot, desired, hasInput)
                                  : BlockedPosition(clearPoint, desired, obstacleOffset);
    run.lastBackOffset = Distance(pivot, place);
    return {place, rotation};
}

// Rotation

Quaternion SkateboardCameraBehaviour::ChooseRotation(const SceneObject& target, const Quaternion& current,
                                                     const Vector2& input)
{
    const double now = Time::Now();
    if (now - run.activateTime < SkateboardCameraOnActivateRotatePeriod)
    {
        run.isNeedChangeRotationValue = true;
        const float share = ShareInFrame(static_cast<float>(now - run.activateTime), Time::Delta());
        return Towards(target.Forward(), Vector3::Up, current, share);
    }
    if (CameraUtils::HasInput(input))
    {
        run.lastInputTime = now;
        return TurnByInput(target, current, input);
    }
    // Who jumps on the spot goes nowhere.
    Vector3 way = run.targetPosDiff;
    const float ahead = way.Flat().Length();
    if (now - run.lastInputTime > SkateboardCameraTimeBeforeAutoRotation &&
        ahead * ahead > SkateboardCameraMoveThreshold)
    {
        run.isNeedChangeRotationValue = true;
        way.y = std::clamp(way.y, -SteepestWay * ahead, SteepestWay * ahead);
        const float share = Time::Delta() * SwingShare();
        return Towards(way.Normalised(), target.Up(), current, share);
    }
    return current;
}

Quaternion SkateboardCameraBehaviour::Towards(const Vector3& direction, const Vector3& up, const Quaternion& current,
                                              float share) const
{
    const Quaternion goal = Quaternion::LookRotation(direction + currentConfig->additionalDefaultRotation, up);
    return CameraUtils::WithoutRoll(Slerp(current, goal, share)); // between two level views lie tilted ones
}

Quaternion SkateboardCameraBehaviour::TurnByInput(const SceneObject& target, const Quaternion& current, Vector2 input)
{
    if (std::exchange(run.isNeedChangeRotationValue, false))
        rotationByInput.Take(current);
    const float yaw = SignedAngle(references.cameraManager->GetGameCameraForward(), target.Forward(), Vector3::Up);
    if ((yaw < xLimitMin && input.x < 0.0f) || (yaw > xLimitMax && input.x > 0.0f))
        input.x = 0.0f;
    return rotationByInput.Turn(input, inputParameters);
}

// Position

// A fast board, and a camera that is far away, close the gap faster.
Vector3 SkateboardCameraBehaviour::ClearPosition(const Vector3& current, const Vector3& pivot, const Vector3& desired,
                                                 bool hasInput) const
{
    if (hasInput)
    {
        const float length = Distance(desired, pivot);
        return desired + (desired - pivot).Normalised() * Lerp(run.lastBackOffset - length, 0.0f, Time::Delta());
    }
    const float speed = run.targetPosDiff.Length() / Time::UnscaledDelta() / maxSpeedForElongation;
    return Lerp(current, desired, std::max(1.0f, speed) * std::max(1.0f, Distance(current, desired)) * Time::Delta());
}

Vector3 SkateboardCameraBehaviour::BlockedPosition(const Vector3& clearPoint, const Vector3& desired,
                                                   float obstacleOffset)
{
    const bool isSudden = std::abs(run.lastObstacleOffset - obstacleOffset) > MinObstacleOffsetDifForLerp;
    run.lastObstacleOffset =
        isSudden ? obstacleOffset
                 : Lerp(run.lastObstacleOffset, obstacleOffset, Time::Delta() * ObstacleOfssetLerpSpeed);
    return desired + (clearPoint - desired).Normalised() * (run.lastObstacleOffset + ClippingSafeOffset);
}
