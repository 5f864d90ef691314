#pragma once

#include "Bindero/Core/IBean.h"
#include "Global/DailyRewards/RewardWeek.h"

// A week of rewards as it stands now.
struct CurrentRewardWeek
{
    std::vector<RewardDay> days;   // those to come without what the player has for good
    std::vector<int> acceptedDays; // 1 for each that was taken, in the order of the days
    int currentDayIndex;
};

// One day's rewards for each day on which the game is started. Ask in this order.
class IDailyRewardManager : public virtual IBean
{
public:
    // Not before the server's time is known.
    virtual bool DoesAnyDailyRewardAvailable() = 0;
    virtual CurrentRewardWeek GetCurrentWeekRewards() = 0;

    // Once for each day.
    virtual void GiveCurrentDayReward() = 0;
};
