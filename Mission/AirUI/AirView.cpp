#include "Common/PanelManager/VehicleBaseView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/AirUI/IAirView.h"

// The controls of a helicopter.
class AirView final : public VehicleBaseView, public IAirView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

private:
    Inject<IAirUIController> controller;
};
static const ComponentClass<AirView> componentClass{"AirView"};
