#include "Engine/Objects/ComponentClass.h"
#include "Mission/Camera/Behaviour/ThirdPersonCameraBehaviour.h"
#include "Mission/Camera/CameraBehaviourNames.h"

class RopeFlyCameraBehaviour final : public ThirdPersonCameraBehaviour
{
public:
    std::string_view GetName() const override { return CameraBehaviourNames::RopeFlyCameraName; }
};
static const ComponentClass<RopeFlyCameraBehaviour> componentClass{"RopeFlyCameraBehaviour"};
