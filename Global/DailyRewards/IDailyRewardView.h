/*
 * Joins the daily reward window to its controller: the window takes a list of days with an index
 * into it from 0, and asks the controller whether a reward waits.
 */
#pragma once

#include "Common/PanelManager/IView.h"
#include "Common/RewardUI/RewardItem.h"

#include <vector>

// What a day gives.
struct DayRewards
{
    bool isAccepted = false;
    std::vector<RewardItem> rewards;
};

class IDailyRewardUIController : public virtual IUIController
{
public:
    virtual bool AvailableDailyReward() = 0;
    virtual void GetRewardButtonPressed() = 0;
};

// Opens only when a reward waits.
class IDailyRewardView : public virtual IView
{
public:
    virtual void ShowWeekRewards(const std::vector<DayRewards>& rewardByDayList, int currentDayIndex) = 0;
};
