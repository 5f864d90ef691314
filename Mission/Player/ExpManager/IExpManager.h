#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"
#include "Mission/Player/PlayerEvents.h"

NAMED_ENUM(ExperienceGainEventType, KillNpc = 30, DestroyVehicle = 40)

// The player's experience and level. PlayerLevelUpEvent and PlayerAddExpEvent are raised here only.
class IExpManager : public virtual IBean, public IEventController<PlayerEvent, PlayerEventParametrs>
{
public:
    virtual void AddExperience(float amount) = 0;

    // What the event is worth at the current level.
    virtual void AddExperience(ExperienceGainEventType eventType) = 0;

    // The way to the next level, 0 to 1.
    virtual float GetLevelProgress() const = 0;
    virtual int GetCurrentLevel() const = 0;
};
