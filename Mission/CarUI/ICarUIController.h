#pragma once

#include "Common/PanelManager/IVehicleView.h"
#include "Mission/Vehicle/VehicleEnums.h"
#include "Mission/VehicleControl/IVehicleGlobalControlManager.h"

class ICarUIController : public virtual IUIController
{
public:
    virtual void SetControllType(UIVehicleControlType type) = 0;
    virtual void SetVehicleControlPanel(VehiclePrototype prototype) = 0;
};

class ICarView : public virtual IVehicleView
{
public:
    virtual void SetControllType(UIVehicleControlType type) = 0;
    virtual void SetVehicleControlPanel(VehiclePrototype prototype) = 0;
};
