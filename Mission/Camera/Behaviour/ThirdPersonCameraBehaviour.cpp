#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"
#include "Mission/Camera/ICameraDummy.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<ThirdPersonCameraBehaviour> componentClass{"ThirdPersonCameraBehaviour"};

namespace
{
constexpr float FootCameraMoveThreshold = 1e-6f; // squared, in metres
constexpr float FootCameraSmoothChangeDistancePeriod = 0.5f;
constexpr int MaxPulls = 2;
constexpr float MinFreeWay = 0.4f;         // metres behind the target; the body keeps walls away
constexpr float MinDistanceBehind = 1.3f;  // metres; nearer, a body fills the picture
constexpr float DistanceToSurface = 0.25f; // metres, of water
constexpr float MinDistanceInWater = 1.8f; // metres; nearer, he is cut off in an upright picture
constexpr float MinShareBehind = 0.32f;    // of the usual distance, which is longer for who lies
constexpr float MinDistanceBeside = 0.75f; // where a wall runs along the view
constexpr float WayIntoWall = 0.3f;        // less needs no care
constexpr float BarelyTouches = 0.2f;
constexpr float HeadToChest = 0.3f;
constexpr float MaxShareAside = 0.4f;     // of the distance behind
constexpr float ShareBeside = 0.5f;       // the same where a wall runs along the view
constexpr float MaxAngleOfTarget = 15.0f; // degrees below the middle of the picture
constexpr float MaxShareOfPicture = 0.5f; // from its middle to its side; upright that is less
constexpr float SteepestLimit = 70.0f;    // degrees, of the modes that have any
}

void ThirdPersonCameraBehaviour::Config::Describe(Fields& fields)
{
    fields("configType", configType)("enableAutoRotation", enableAutoRotation);
    fields("additionalDistance", additionalDistance)("lowerHead", lowerHead);
    fields("yLimitMin", yLimitMin)("yLimitMax", yLimitMax);
}

void ThirdPersonCameraBehaviour::Describe(Fields& fields)
{
    fields("defaultConfig", defaultConfig)("headOffset", headOffset)("rightOffset", rightOffset)("distance", distance);
    fields("rotationSpeed", rotationSpeed)("rotateToTargetTimeOut", rotateToTargetTimeOut);
    fields("defaultLookDir", defaultLookDir)("steersByView", steersByView);
    fields("xSpeed", inputParameters.xSpeed)("ySpeed", inputParameters.ySpeed);
    fields("speedMultiplier", inputParameters.speedMult);
    fields("yLimitMax", yLimitMax)("yLimitMin", yLimitMin);
    fields("cameraFovControllerSettings", cameraFovControllerSettings)("configs", configs);
}

std::string_view ThirdPersonCameraBehaviour::GetName() const
{
    return CameraBehaviourNames::ThirdPersonCameraName;
}

void ThirdPersonCameraBehaviour::OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target)
{
    CameraBehaviour::OnActivate(newReferences, target);
    oldRotation = references.cameraDummy->GetPosture().rotation;
    rotationByInput.Take(oldRotation);
    // A flyer may look straight down, where there is no way ahead to walk or swim.
    comesBack = std::abs(DeltaAngle(0.0f, oldRotation.EulerAngles().x)) > SteepestLimit;
    SetNewTarget(target);
}

void ThirdPersonCameraBehaviour::SetNewTarget(SceneObject*)
{
    mustMove = true;
}

void ThirdPersonCameraBehaviour::SetConfig(std::string_view configName, bool onActivate)
{
    if (currentConfig->configType == configName)
        return;
    const auto found = std::ranges::find(configs, configName, &Config::configType);
    currentConfig = found != configs.end() ? &*found : &defaultConfig;
    smoothChangeDistanceTimer = 0.0f;
    comesBack = comesBack || currentConfig->yLimitMin > yLimitMin || currentConfig->yLimitMax < yLimitMax;
    if (!onActivate)
        return;
    currentAdditionalDistance = currentConfig->additionalDistance;
    currentLowerHead = currentConfig->lowerHead;
}

void ThirdPersonCameraBehaviour::Frame()
{
    if (currentAdditionalDistance == currentConfig->additionalDistance && currentLowerHead == currentConfig->lowerHead)
        return;
    const float part = ShareInFrame(smoothChangeDistanceTimer / FootCameraSmoothChangeDistancePeriod, Time::Delta());
    currentAdditionalDistance = Lerp(currentAdditionalDistance, currentConfig->additionalDistance, part);
    currentLowerHead = Lerp(currentLowerHead, currentConfig->lowerHead, part);
    smoothChangeDistanceTimer += Time::Delta();
    mustMove = true;
}

CameraPosture ThirdPersonCameraBehaviour::ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture,
                                                               const Vector2& input, bool useRawInput)
{
    const Vector3 position = target.Position();
    const Vector3 movement = position - prevTargetPosition;
    inputParameters.yLimitMin = std::max(yLimitMin, currentConfig->yLimitMin);
    inputParameters.yLimitMax = std::min(yLimitMax, currentConfig->yLimitMax);
    StayOnSideOfSurface(position);

    Quaternion rotation;
    if (comesBack || CameraUtils::HasInput(input))
    {
        if (change)
            rotationByInput.Take(currentPosture.rotation);
        change = false;
        rotation = rotationByInput.Turn(input, inputParameters, useRawInput);
        comesBack = comesBack && !rotationByInput.IsWithinLimits(inputParameters);
        rotationTimeOutTimer = 0.0f;
    }
    else
    {
        if (!mustMove && movement.SquaredLength() <= FootCameraMoveThreshold &&
            SquaredDistance(currentPosture.position, position) <= Distance() * Distance())
            return currentPosture;
        change = true;
        rotation = RotationWithoutInput(target, currentPosture.rotation);
    }
    prevTargetPosition = position; // only now: who slides along a wall may move too little in a frame
    mustMove = false;
    oldRotation = rotation;
    if (movement.SquaredLength() > FootCameraMoveThreshold)
        rotationTimeOutTimer += Time::Delta();
    return PostureFor(position, rotation);
}

// One sees only water through its surface: the camera stays on the side of the head, and comes nearer for that.
void ThirdPersonCameraBehaviour::StayOnSideOfSurface(const Vector3& targetPosition)
{
    constexpr float edge = 0.3f; // metres above the water, in which the camera may stand already
    roomAbove = roomBelow = INFINITY;
    float surface;
    if (references.waterManager->GetWaterInteractionType(targetPosition - Vector3::Up * edge, surface) ==
        WaterInteractionType::None)
        return;
    const float head = targetPosition.y + headOffset.y;
    const auto steepest = [this](float room)
    { return std::asin(std::clamp(room / NearestInWater(room), -1.0f, 1.0f)) * RadiansToDegrees; };
    if (head < surface)
    {
        roomAbove = surface - head - DistanceToSurface;
        inputParameters.yLimitMax =
            std::clamp(steepest(roomAbove), inputParameters.yLimitMin, inputParameters.yLimitMax);
    }
    else
    {
        roomBelow = head - surface - DistanceToSurface;
        inputParameters.yLimitMin =
            std::clamp(-steepest(roomBelow), inputParameters.yLimitMin, inputParameters.yLimitMax);
    }
    comesBack = comesBack || !rotationByInput.IsWithinLimits(inputParameters);
}

// Where there is none it stands as far away as ever. On the way there it must not jump.
float ThirdPersonCameraBehaviour::NearestInWater(float room) const
{
    constexpr float enough = 0.7f; // metres
    const float share = Clamp01(room / enough);
    return Lerp(Distance(), MinDistanceInWater, share * share);
}

float ThirdPersonCameraBehaviour::DistanceInWater(const Quaternion& rotation) const
{
    const float rise = -rotation.Forward().y; // for each metre
    const float room = rise > 0.0f ? roomAbove : roomBelow;
    return std::abs(rise) * Distance() > room ? std::max(room / std::abs(rise), NearestInWater(room)) : Distance();
}

CameraPosture ThirdPersonCameraBehaviour::PostureFor(const Vector3& targetPosition, const Quaternion& rotation) const
{
    const Vector3 forward = rotation.Forward().Flat().Normalised();
    const Vector3 right = Cross(Vector3::Up, forward);
    const Vector3 followPoint =
        targetPosition + right * headOffset.x + Vector3::Up * headOffset.y + forward * headOffset.z;

    const CameraPosture desired{followPoint - rotation.Forward() * DistanceInWater(rotation) - right * rightOffset,
                                rotation};
    float halfWidth, halfHeight;
    references.cameraManager->GetNearClipPlaneSize(halfWidth, halfHeight);

    // Beside a wall that runs along the view one pull is not enough. One as high as he is must not hide him either.
    const Vector3 chest = followPoint - Vector3::Up * std::max(currentLowerHead, HeadToChest);
    CameraPosture posture = desired;
    Vector3 wall;
    float obstacleOffset;
    for (int pulls = 0; pulls < MaxPulls && !HasRoom(posture, chest, obstacleOffset); ++pulls)
    {
        wall = references.cameraDummy->GetLastCollisionNormal();
        if (currentLowerHead > 0.0f)
            wall.y = std::max(wall.y, 0.0f); // what he lies under would press the camera into the ground
        posture.position += rotation.Forward() * obstacleOffset + wall * (halfWidth * obstacleOffset);
    }

    if (posture.position != desired.position)
    {
        const Vector3 lower = Vector3::Up * currentLowerHead; // a near camera comes down to who lies on the ground
        posture.position -= lower;
        KeepTargetInPicture(posture, followPoint - lower, desired, wall);
    }
    references.cameraDummy->SetPosture(desired); // where it is to notice obstacles until the next move
    return posture;
}

// A camera that was pulled out of a wall may be too near or past its target. It then goes straight behind the target,
// as high as the target stays near the middle, and back into the wall, which isn't drawn from there.
void ThirdPersonCameraBehaviour::KeepTargetInPicture(CameraPosture& posture, const Vector3& followPoint,
                                                     const CameraPosture& desired, const Vector3& wall) const
{
    const Vector3 level = posture.rotation.Forward().Flat();
    const Vector3 forward = level.Normalised();
    const Vector3 right = Cross(Vector3::Up, forward);
    const Vector3 way = posture.position - followPoint;
    const float maxShareAside = PictureEdge() * MaxShareOfPicture;
    const float minBehind = std::max(MinDistanceBehind, Distance() * MinShareBehind);
    float free = std::max(-Dot(way, forward), MinFreeWay);
    float behind = std::max(free, std::min(minBehind, Dot(followPoint - desired.position, forward)));
    const float maxAside = behind * std::min(MaxShareAside, maxShareAside);
    float aside = std::clamp(Dot(way, right) + Dot(wall, right) * (behind - free), -maxAside, maxAside);

    // From within a wall that runs along the view one would look through the house. It stays out, nearer and aside.
    float obstacleOffset;
    const float inWall = std::max(1.0f - (behind - free) / WayIntoWall, ShareInWall(wall, forward));
    if (inWall < 1.0f)
    {
        const float side = std::copysign(std::min(ShareBeside, maxShareAside), Dot(wall, right));
        const Vector3 wayBeside = (right * side - forward) * behind + Vector3::Up * way.y;
        const bool hasRoom = HasRoom({followPoint + wayBeside, posture.rotation}, followPoint, obstacleOffset);
        const float part = hasRoom ? 1.0f : 1.0f - obstacleOffset / wayBeside.Length();
        const float outside = std::max(MinDistanceBeside, behind * part);
        free = Lerp(outside, free, inWall);
        behind = Lerp(outside, behind, inWall);
        aside = Lerp(side * outside, aside, inWall);
    }
    posture.position = followPoint - forward * free + right * aside + Vector3::Up * way.y;

    const float pitch = std::asin(std::clamp(-posture.rotation.Forward().y, -1.0f, 1.0f)) * RadiansToDegrees;
    const float steepest = std::min(pitch + MaxAngleOfTarget, 89.0f) * DegreesToRadians;
    CameraPosture higher = posture;
    higher.position.y = std::min(followPoint.y + behind * std::tan(steepest), desired.position.y);
    if (higher.position.y > posture.position.y &&
        (HasRoom(higher, followPoint, obstacleOffset) || obstacleOffset < BarelyTouches))
        posture = higher;

    posture.position -= forward * (behind - free);
    posture.hidden = (behind - free) * level.Length();
}

// 0 when from within this wall a part of the picture would not lead out of it, 1 when all does.
float ThirdPersonCameraBehaviour::ShareInWall(const Vector3& wall, const Vector3& forward) const
{
    const float along = Cross(forward, wall.Flat()).Length() * PictureEdge();
    return Clamp01((Dot(wall, forward) - along) / (0.3f * along + 1e-3f));
}

Vector3 ThirdPersonCameraBehaviour::DefaultDirection(const SceneObject& target) const
{
    return defaultLookDir.IsZero() ? target.Forward() : target.ToWorldDirection(defaultLookDir.Normalised());
}

Quaternion ThirdPersonCameraBehaviour::RotationWithoutInput(const SceneObject& target, const Quaternion& current)
{
    if (rotationTimeOutTimer < rotateToTargetTimeOut)
        return oldRotation;
    if (!currentConfig->enableAutoRotation)
        return current;
    const Quaternion goal = Quaternion::LookRotation(DefaultDirection(target), target.Up());
    const float share = steersByView ? SwingShare() : 1.0f;
    return CameraUtils::WithoutRoll(Slerp(current, goal, Time::Delta() * rotationSpeed * share));
}

void ThirdPersonCameraBehaviour::ResetCameraToDefaultPosition()
{
    mustMove = true;
    comesBack = false;
    rotationTimeOutTimer = 0.0f; // else it would turn there slowly
    if (const SceneObject* target = references.cameraManager->GetFollowTarget())
        oldRotation = Quaternion::LookRotation(DefaultDirection(*target), target->Up());
}
