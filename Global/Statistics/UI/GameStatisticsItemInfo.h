#pragma once

#include "Global/GameStatistics/GameStatisticsInfo.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"

#include <map>

// A counter as the player sees it.
struct GameStatisticsItemInfo
{
    const StatisticsData* data = nullptr;
    std::string title;
    int rate = 0;
    int total = 0; // 0 when there is no end to it

    // Of counters that count by ID.
    IGameStatisticsManager::Rates rates;
    std::map<std::string, std::string, std::less<>> descriptions;

    // "12", "12/50", or the name of what was counted most.
    std::string ValueText() const;
};
