#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/CameraUtils.h"

// Looks down a little into the face of the one who talks. Works while the game is paused.
class DialogCameraBehaviour final : public CameraBehaviour
{
public:
    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture&, const Vector2&, bool) override
    {
        const Quaternion rotation = Quaternion::LookRotation(-target.Forward() - Vector3::Up * 0.5f);
        const float wholeDistance = distance + targetBounds.center.z + targetBounds.bounds.z;
        return {target.Position() + CameraUtils::FromFlatFrame(rotation, offset) - rotation.Forward() * wholeDistance,
                rotation};
    }

    std::string_view GetName() const override { return CameraBehaviourNames::DialogCameraName; }
    void SetTargetBounds(const Vector3& center, const Vector3& bounds) override { targetBounds = {center, bounds}; }
    BoundsInfo GetTargetBounds() const override { return targetBounds; }
    float GetSpeedMultiplier() const override { return 0.0f; }
    bool IsModeForPlayer() const override { return false; }

    void Describe(Fields& fields) override { fields("offset", offset)("distance", distance); }

private:
    Vector3 offset; // of what it looks at: to the right of the view, up, forward
    float distance = 0.0f;

    BoundsInfo targetBounds;
};
static const ComponentClass<DialogCameraBehaviour> componentClass{"DialogCameraBehaviour"};
