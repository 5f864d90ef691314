#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCarCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Water/IWaterManager.h"

// Dives after a car that sinks: from above one would see only the sea.
class CarInWaterCameraBehaviour final : public ThirdPersonCarCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::CarInWaterCameraName; }

    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture& currentPosture, const Vector2& input,
                                       bool useRawInput) override
    {
        constexpr float depth = 0.4f; // metres
        CameraPosture posture =
            ThirdPersonCarCameraBehaviour::ProceedCameraPosture(target, currentPosture, input, useRawInput);
        float surface;
        if (references.waterManager->GetWaterInteractionType(target.Position(), surface) != WaterInteractionType::None)
            posture.position.y = std::min(posture.position.y, surface - depth);
        return posture;
    }
};
static const ComponentClass<CarInWaterCameraBehaviour> componentClass{"CarInWaterCameraBehaviour"};
