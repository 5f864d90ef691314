#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

class WallClimbingCameraBehaviour final : public ThirdPersonCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::WallClimbingCameraName; }
};
static const ComponentClass<WallClimbingCameraBehaviour> componentClass{"WallClimbingCameraBehaviour"};
