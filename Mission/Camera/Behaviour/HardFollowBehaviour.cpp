#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/CameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

// Sees what its target sees.
class HardFollowBehaviour final : public CameraBehaviour
{
public:
    CameraPosture ProceedCameraPosture(SceneObject& target, const CameraPosture&, const Vector2&, bool) override
    {
        return {target.Position(), target.Rotation()};
    }

    std::string_view GetName() const override { return CameraBehaviourNames::HardFollowName; }
};
static const ComponentClass<HardFollowBehaviour> componentClass{"HardFollowBehaviour"};
