#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/AirUI/IAirView.h"

class AirUIController final : public BaseUIController, public IAirUIController
{
};
static const ComponentClass<AirUIController> componentClass{"AirUIController", Singleton};
