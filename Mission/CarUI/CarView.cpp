#include "Engine/Objects/ComponentClass.h"
#include "Mission/CarUI/DrivingView.h"
#include "Mission/CarUI/ICarUIController.h"

// The controls at the wheel of a car and on a bike.
class CarView final : public DrivingView, public ICarView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    void SetControllType(UIVehicleControlType type) override { ShowControls(type); }

    void SetVehicleControlPanel(VehiclePrototype prototype) override
    {
        for (const VehicleControlPanel& panel : vehicleControlPanels)
            panel.panel->SetActive(panel.vehiclePrototype == prototype);
    }

    void Describe(Fields& fields) override
    {
        DrivingView::Describe(fields);
        fields("vehicleControlPanels", vehicleControlPanels);
    }

private:
    struct VehicleControlPanel
    {
        VehiclePrototype vehiclePrototype = VehiclePrototype::Car;
        Ref<SceneObject> panel;

        void Describe(Fields& fields) { fields("vehiclePrototype", vehiclePrototype)("panel", panel); }
    };

    // Set by designers
    std::vector<VehicleControlPanel> vehicleControlPanels;

    Inject<ICarUIController> controller;
};
static const ComponentClass<CarView> componentClass{"CarView"};
