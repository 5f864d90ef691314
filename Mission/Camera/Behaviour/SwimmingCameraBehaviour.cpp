#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

class SwimmingCameraBehaviour final : public ThirdPersonCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::SwimmingCameraName; }
};
static const ComponentClass<SwimmingCameraBehaviour> componentClass{"SwimmingCameraBehaviour"};
