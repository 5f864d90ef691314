#include "Engine/Objects/ComponentClass.h"
#include "Mission/CarUI/DrivingView.h"
#include "Mission/TankUI/ITankUIController.h"

class TankView final : public DrivingView, public ITankView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    void SetControllType(UIVehicleControlType type) override { ShowControls(type); }

private:
    Inject<ITankUIController> controller;
};
static const ComponentClass<TankView> componentClass{"TankView"};
