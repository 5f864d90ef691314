#pragma once

#include "Common/PanelManager/IVehicleView.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

class ITankUIController : public virtual IUIController
{
public:
    virtual void SetControllType(UIVehicleControlType type) = 0;
};

class ITankView : public virtual IVehicleView
{
public:
    virtual void SetControllType(UIVehicleControlType type) = 0;
};
