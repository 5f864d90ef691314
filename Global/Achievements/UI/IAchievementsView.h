#pragma once

#include "Common/PanelManager/IView.h"
#include "Common/RewardUI/RewardItem.h"
#include "Global/GameStatistics/GameStatisticsType.h"

#include <vector>

struct AchievementItemInfo;

class IAchievementUIController : public virtual IUIController
{
public:
    // None without an achievement for the counter.
    virtual const AchievementItemInfo* GetInfoByType(GameStatisticsType type) const = 0;
    virtual void GetReward() = 0;
    virtual std::vector<RewardItem> GetUIRewardItems(GameStatisticsType type, bool checkLevel) const = 0;
    virtual void UpdateView() = 0;

    // Achievements whose reward waits for the player.
    virtual int AllowRewardsCount() const = 0;
};

class IAchievementsView : public virtual IView
{
public:
    virtual void CreatePanel(const AchievementItemInfo& info) = 0;
    virtual void UpdatePanel(const AchievementItemInfo& info) = 0;
    virtual void RefreshView() = 0;
    virtual void ViewAchievement(GameStatisticsType type) = 0;
    virtual int AllowRewardsCount() const = 0;
};
