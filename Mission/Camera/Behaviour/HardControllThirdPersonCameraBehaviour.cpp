#include "Mission/Camera/Behaviour/HardControllThirdPersonCameraBehaviour.h"

#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"

static const ComponentClass<HardControllThirdPersonCameraBehaviour> componentClass{
    "HardControllThirdPersonCameraBehaviour"};

void HardControllThirdPersonCameraBehaviour::Describe(Fields& fields)
{
    fields("offset", offset)("distance", distance);
}

std::string_view HardControllThirdPersonCameraBehaviour::GetName() const
{
    return CameraBehaviourNames::HardControllThirdPersonCameraBehaviourName;
}

CameraPosture HardControllThirdPersonCameraBehaviour::ProceedCameraPosture(SceneObject& target, const CameraPosture&,
                                                                           const Vector2&, bool)
{
    const Quaternion rotation = Quaternion::LookRotation(direction);
    const Vector3 pivot = target.Position() + CameraUtils::FromFlatFrame(rotation, offset);
    CameraPosture posture{pivot - rotation.Forward() * distance, rotation};
    float obstacleOffset;
    if (!HasRoom(posture, pivot, obstacleOffset))
        posture.position += rotation.Forward() * obstacleOffset;
    return posture;
}
