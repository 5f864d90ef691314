#include "Common/PanelManager/VehicleBaseView.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/AircraftUI/IAircraftView.h"

// The controls of an aircraft.
class AircraftView final : public VehicleBaseView, public IAircraftView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

private:
    Inject<IAircraftUIController> controller;
};
static const ComponentClass<AircraftView> componentClass{"AircraftView"};
