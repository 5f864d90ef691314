#pragma once

#include "Engine/Data/Assets.h"
#include "Global/GameStatistics/GameStatisticsType.h"

#include <string>
#include <vector>

class CollectionInfo;
class Sprite;

// A row of the statistics screen.
struct StatisticsData
{
    std::string statisticsName;
    GameStatisticsType type = GameStatisticsType::None;
    std::string description;
    Sprite* icon = nullptr;
    bool multiValue = false;
    CollectionInfo* collection = nullptr;
    int maxCount = 0;
    bool hide = false;

    void Describe(Fields& fields);
};

class GameStatisticsInfo final : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::vector<StatisticsData> statistics;
};
