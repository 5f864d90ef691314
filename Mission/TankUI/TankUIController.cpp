#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/TankUI/ITankUIController.h"

// Shows the steering that the player has chosen in the options.
class TankUIController final : public BaseUIController, public ITankUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<IVehicleGlobalControlManager>;

    void PostResolved() override
    {
        vehicleGlobalControlManager->AddListener<VehicleControllChangeEvent>(this, &TankUIController::OnControlChange);
        SetControllType(vehicleGlobalControlManager->GetCurrentControlType());
    }
    void SetControllType(UIVehicleControlType type) override { view->SetControllType(type); }

private:
    void OnControlChange(const VehicleControllChangeEventParametrs& parametrs) { SetControllType(parametrs.newType); }

    Inject<ITankView> view;
    Inject<IVehicleGlobalControlManager> vehicleGlobalControlManager;
};
static const ComponentClass<TankUIController> componentClass{"TankUIController", Singleton};
