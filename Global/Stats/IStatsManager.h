#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Common/Stats/StatTypes.h"

#include <string_view>

class StatsRecalculateEvent : public BaseEvent
{
};
struct StatsRecalculateEventParametrs
{
};

// The numbers that equipment and skills improve. They change only with the equipment, which is told by
// StatsRecalculateEvent.
class IStatsManager : public virtual IBean,
                      public IEventController<StatsRecalculateEvent, StatsRecalculateEventParametrs>
{
public:
    // 0 for a key without a stat, see StatTypes. That is told once: the catalogue may have lost the entry.
    virtual float GetStatValue(std::string_view statType) const = 0;
    virtual float GetStatModifiers(std::string_view statType) const = 0;

    // 0 for an unknown key.
    virtual float GetStatMaxValue(std::string_view statType) const = 0;
};
