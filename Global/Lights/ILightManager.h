/*
 * Sets the terms between lights and their manager: a light is registered with its context, and the
 * manager then toggles it by comparing its type with the current one.
 */
#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(LightType, None = 0, Menu = 1, Location = 2)

class ILight : public virtual Tracked
{
public:
    virtual void ToggleLight(bool status) = 0;
    virtual LightType GetLightType() const = 0;
};

// Only the lights of one type shine at a time.
class ILightManager : public virtual IBean
{
public:
    virtual void RegisterLight(ILight& lightInstance, EventContextType contextType) = 0;
    virtual void SwitchLight(LightType lightType) = 0;
};
