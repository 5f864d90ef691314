#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

class SwimmingCameraBehaviour final : public ThirdPersonCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::SwimmingCameraName; }

    // Who plunges in looks down.
    void OnActivate(const CameraBehaviourReferences& newReferences, SceneObject* target) override
    {
        ThirdPersonCameraBehaviour::OnActivate(newReferences, target);
        ComeBehind();
    }
};
static const ComponentClass<SwimmingCameraBehaviour> componentClass{"SwimmingCameraBehaviour"};
