#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(UIVehicleControlType, Joystick = 0, Buttons = 1)

class VehicleControllChangeEvent : public BaseEvent
{
};

struct VehicleControllChangeEventParametrs
{
    UIVehicleControlType newType = UIVehicleControlType::Joystick;
};

// How the player steers.
class IVehicleGlobalControlManager
    : public virtual IPostResolved,
      public IEventController<VehicleControllChangeEvent, VehicleControllChangeEventParametrs>
{
public:
    virtual void SetVehicleControlType(UIVehicleControlType controlType) = 0;
    virtual UIVehicleControlType GetCurrentControlType() const = 0;
};
