#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/CarUI/ICarUIController.h"

// Shows the controls that the player has chosen in the options.
class CarUIController final : public BaseUIController, public ICarUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IVehicleGlobalControlManager>;

    void PostResolved() override
    {
        vehicleGlobalControlManager->AddListener<VehicleControllChangeEvent>(this, &CarUIController::OnControlChanged);
        SetControllType(vehicleGlobalControlManager->GetCurrentControlType());
    }

    void SetControllType(UIVehicleControlType type) override { view->SetControllType(type); }
    void SetVehicleControlPanel(VehiclePrototype prototype) override { view->SetVehicleControlPanel(prototype); }

private:
    void OnControlChanged(const VehicleControllChangeEventParametrs& event) { SetControllType(event.newType); }

    Inject<ICarView> view;
    Inject<IVehicleGlobalControlManager> vehicleGlobalControlManager;
};
static const ComponentClass<CarUIController> componentClass{"CarUIController", Singleton};
