#include "Mission/CarUI/DrivingView.h"

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"

void DrivingView::Describe(Fields& fields)
{
    VehicleBaseView::Describe(fields);
    fields("controllPanels", controllPanels)("radioIcon", radioIcon)("radioName", radioName);
    fields.Operation("NextStation", &DrivingView::NextStation);
}

void DrivingView::Open()
{
    VehicleBaseView::Open();
    ShowStation();
}

void DrivingView::ShowControls(UIVehicleControlType type)
{
    for (const ControllPanel& panel : controllPanels)
        panel.panel->SetActive(panel.controllType == type);
}

void DrivingView::NextStation()
{
    radioManager->SwitchStation(true);
    ShowStation();
}
