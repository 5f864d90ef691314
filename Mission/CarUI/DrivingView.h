#pragma once

#include "Common/PanelManager/VehicleBaseView.h"
#include "Global/Sound/IRadioManager.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

#include <vector>

// What all vehicles on the ground have in common: the steering that the player has chosen, and a radio.
class DrivingView : public VehicleBaseView
{
public:
    ViewType GetViewType() const override { return ViewType::Content; }
    void Open() override;

    void ShowControls(UIVehicleControlType type);
    void NextStation();

    void Describe(Fields& fields) override;

private:
    struct ControllPanel
    {
        UIVehicleControlType controllType = UIVehicleControlType::Joystick;
        Ref<SceneObject> panel;

        void Describe(Fields& fields) { fields("controllType", controllType)("panel", panel); }
    };

    void ShowStation() { radioManager->FillContentForRadioView(*radioIcon, *radioName); }

    // Set by designers
    std::vector<ControllPanel> controllPanels;
    Ref<SpriteImage> radioIcon;
    Ref<Text> radioName;

    Inject<IRadioManager> radioManager;
};
