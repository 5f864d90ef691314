#pragma once

#include "Engine/Data/Assets.h"
#include "Global/GameStatistics/GameStatisticsType.h"

#include <string>
#include <vector>

class Sprite;

// A row of the statistics screen.
struct StatisticsData
{
    std::string statisticsName;
    GameStatisticsType type = GameStatisticsType::None;
    std::string description;
    Sprite* icon = nullptr;
    bool multiValue = false;
    std::string collection; // of things that others drop: it says how many there are
    int maxCount = 0;       // else; 0 when there is no end to it
    bool hide = false;

    void Describe(Fields& fields);
};

class GameStatisticsInfo final : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::vector<StatisticsData> statistics;
};
