#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/SmoothCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraDummy.h"

// Keeps its place beside the target, whichever way that turns, and waits where it last had room.
class BasicCameraBehaviour final : public SmoothCameraBehaviour
{
public:
    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2&,
                                       bool) override
    {
        const Vector3 pivot = target.Position() + targetOffset;
        const CameraPosture wanted{pivot + cameraOffset,
                                   LookAt(pivot, references.cameraDummy->GetPosture().position, target)};
        float obstacleOffset;
        if (HasRoom(wanted, pivot, obstacleOffset))
            lastValidPosture = wanted;
        return Approach(currentPosture);
    }

    std::string_view GetName() const override { return CameraBehaviourNames::BasicCameraName; }

    void Describe(Fields& fields) override
    {
        SmoothCameraBehaviour::Describe(fields);
        fields("cameraOffset", cameraOffset);
    }

private:
    Vector3 cameraOffset; // from what it looks at, along the world's axes
};
static const ComponentClass<BasicCameraBehaviour> componentClass{"BasicCameraBehaviour"};
