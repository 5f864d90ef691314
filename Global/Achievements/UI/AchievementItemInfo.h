#pragma once

#include "Global/Achievements/AchievementInfo.h"

#include <algorithm>

// What the achievements screen shows of an achievement.
struct AchievementItemInfo
{
    const AchievementInfo* data = nullptr;
    std::string title;
    std::string description;
    int rate = 0;          // of the counter
    int nextLevelRate = 0; // of the last level once all are reached
    int currentLevel = 0;  // levels reached
    int rewardLevel = 0;   // levels paid

    bool HasReward() const { return rewardLevel < currentLevel; }
    int MaxAchievementRate() const { return data->levels.empty() ? rate : std::min(rate, data->levels.back().rate); }
};
