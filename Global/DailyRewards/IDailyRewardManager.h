#pragma once

#include "Bindero/Core/IBean.h"

#include <vector>

struct RewardDay;

// A week of rewards as it stands now.
struct CurrentRewardWeek
{
    const std::vector<RewardDay>* days;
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
