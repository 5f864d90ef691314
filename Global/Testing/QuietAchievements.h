#pragma once

#include "Bindero/Core/Mocks.h"
#include "Global/Achievements/IAchievementManager.h"

// Knows no achievements.
class QuietAchievements : public IAchievementManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    void PostResolved() override {}
    void IncreaseLevel(GameStatisticsType, int) override {}
    void SetAchievementRate(GameStatisticsType, float) override {}
    void SetAchievementRate(GameStatisticsType, std::string_view, float) override {}
    const std::vector<const AchievementInfo*>& GetAchievements() const override { return achievements; }
    std::vector<AchievementReward> CollectReward(GameStatisticsType) override { return {}; }
    int GetRewardLevelByType(GameStatisticsType) const override { return 0; }
    int GetCurrentLevelByType(GameStatisticsType) const override { return 0; }

private:
    std::vector<const AchievementInfo*> achievements;
};
inline const MockClass<IAchievementManager, QuietAchievements> quietAchievements;
