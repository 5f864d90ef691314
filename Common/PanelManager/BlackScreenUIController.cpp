#include "Common/PanelManager/BlackScreenUIController.h"

static const ComponentClass<BlackScreenUIController> componentClass{"BlackScreenUIController"};

void BlackScreenUIController::OnOpen()
{
    BaseUIController::OnOpen();
    soundManager->SetPause(*this, true);
}

void BlackScreenUIController::OnClose()
{
    BaseUIController::OnClose();
    soundManager->SetPause(*this, false);
}
