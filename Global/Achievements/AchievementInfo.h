#pragma once

#include "Common/Collection/CollectionInfo.h"
#include "Global/Achievements/IAchievementManager.h"

struct AchievementLevel
{
    int rate = 0;       // of the counter, from which on the level is reached
    int experience = 0; // with its rewards
    std::vector<AchievementReward> items;

    void Describe(Fields& fields) { fields("Rate", rate)("Experience", experience)("items", items); }
};

// What the player can be proud of: a counter of his life, and the levels that it reaches.
class AchievementInfo final : public Asset, public IInfo
{
public:
    const std::string& GetName() const override { return achievementName; }
    const std::string& GetStatisticName() const { return statisticName.empty() ? achievementName : statisticName; }
    Sprite* Icon() const { return collection ? collection->icon : icon; }

    void Describe(Fields& fields) override;

    GameStatisticsType type = GameStatisticsType::None; // another one for each achievement
    std::string achievementName;                        // also the key of the title
    std::string descriptionKey;
    std::vector<AchievementLevel> levels; // the lowest first

private:
    std::string statisticName; // may be empty
    Sprite* icon = nullptr;
    CollectionInfo* collection = nullptr; // that it is about; may be none
};
