#include "Common/PanelManager/VehicleBaseView.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Sound/IRadioManager.h"
#include "Mission/CarUI/ICarUIController.h"

// The controls at the wheel, and the radio.
class CarView final : public VehicleBaseView, public ICarView
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override
    {
        VehicleBaseView::Open();
        ShowStation();
    }

    void SetControllType(UIVehicleControlType type) override
    {
        for (const ControllPanel& panel : controllPanels)
            panel.panel->SetActive(panel.controllType == type);
    }

    void SetVehicleControlPanel(VehiclePrototype prototype) override
    {
        for (const VehicleControlPanel& panel : vehicleControlPanels)
            panel.panel->SetActive(panel.vehiclePrototype == prototype);
    }

    void NextStation()
    {
        radioManager->SwitchStation(true);
        ShowStation();
    }

    void Describe(Fields& fields) override
    {
        VehicleBaseView::Describe(fields);
        fields("controllPanels", controllPanels)("vehicleControlPanels", vehicleControlPanels);
        fields("radioIcon", radioIcon)("radioName", radioName);
        fields.Operation("NextStation", &CarView::NextStation);
    }

private:
    struct ControllPanel
    {
        UIVehicleControlType controllType = UIVehicleControlType::Joystick;
        Ref<SceneObject> panel;

        void Describe(Fields& fields) { fields("controllType", controllType)("panel", panel); }
    };
    struct VehicleControlPanel
    {
        VehiclePrototype vehiclePrototype = VehiclePrototype::Car;
        Ref<SceneObject> panel;

        void Describe(Fields& fields) { fields("vehiclePrototype", vehiclePrototype)("panel", panel); }
    };

    void ShowStation() { radioManager->FillContentForRadioView(*radioIcon, *radioName); }

    // Set by designers
    std::vector<ControllPanel> controllPanels;
    std::vector<VehicleControlPanel> vehicleControlPanels;
    Ref<SpriteImage> radioIcon;
    Ref<Text> radioName;

    Inject<ICarUIController> controller;
    Inject<IRadioManager> radioManager;
};
static const ComponentClass<CarView> componentClass{"CarView"};
