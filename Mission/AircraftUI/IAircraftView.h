#pragma once

#include "Common/PanelManager/IVehicleView.h"

class IAircraftView : public virtual IVehicleView
{
};

class IAircraftUIController : public virtual IUIController
{
};
