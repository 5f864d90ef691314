#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/AircraftUI/IAircraftView.h"

class AircraftUIController final : public BaseUIController, public IAircraftUIController
{
};
static const ComponentClass<AircraftUIController> componentClass{"AircraftUIController", Singleton};
