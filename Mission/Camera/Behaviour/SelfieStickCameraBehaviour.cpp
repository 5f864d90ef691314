#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"

// Stands before somebody and looks back at him. It turns only with him.
class SelfieStickCameraBehaviour final : public CameraBehaviour
{
public:
    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture&, const Vector2&, bool) override
    {
        const Quaternion rotation =
            Quaternion::LookRotation(-target.Forward()) * Quaternion::AngleAxis(angle, rotateOffset);
        const Vector3 pivot = target.Position() + CameraUtils::FromFlatFrame(rotation, offset);
        Vector3 position = pivot - rotation.Forward() * distance;
        float obstacleOffset;
        if (!HasRoom({position, rotation}, pivot, obstacleOffset))
            position += rotation.Forward() * obstacleOffset;
        return {position, rotation};
    }

    std::string_view GetName() const override { return CameraBehaviourNames::SelfieStickCameraName; }
    float GetSpeedMultiplier() const override { return 0.0f; }

    void Describe(Fields& fields) override
    {
        fields("offset", offset)("rotateOffset", rotateOffset)("angle", angle)("distance", distance);
    }

private:
    // Set by designers
    Vector3 offset;        // of what it looks at: to the right of the view, up, forward
    Vector3 rotateOffset;  // the axis of an extra tilt
    float angle = 0.0f;    // of the tilt, in degrees
    float distance = 0.0f; // metres
};
static const ComponentClass<SelfieStickCameraBehaviour> componentClass{"SelfieStickCameraBehaviour"};
