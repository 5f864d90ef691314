#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCarCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

class CarInWaterCameraBehaviour final : public ThirdPersonCarCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::CarInWaterCameraName; }
};
static const ComponentClass<CarInWaterCameraBehaviour> componentClass{"CarInWaterCameraBehaviour"};
