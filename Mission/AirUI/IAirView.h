#pragma once

#include "Common/PanelManager/IVehicleView.h"

// Of helicopters.
class IAirView : public virtual IVehicleView
{
};

class IAirUIController : public virtual IUIController
{
};
