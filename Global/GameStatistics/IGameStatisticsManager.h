#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/GameStatistics/GameStatisticsType.h"

#include <map>
#include <string>
#include <string_view>

class GameStatisticsInfo;

// What the player did in all their games. Counters only grow; some hold one number, others one for each ID.
class IGameStatisticsManager : public virtual IBean
{
public:
    using Rates = std::map<std::string, float, std::less<>>;

    virtual void SendEvent(GameStatisticsType type, int count) = 0;
    virtual void SendEvent(GameStatisticsType type, float count) = 0;
    virtual void SendEvent(GameStatisticsType type, std::string_view id, float count) = 0;

    virtual float GetRate(GameStatisticsType type) const = 0;
    virtual const Rates& GetRates(GameStatisticsType type) const = 0;

    // The rows of the statistics screen.
    virtual const GameStatisticsInfo& GetInfos() const = 0;
};
