#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"
#include "Global/GameStatistics/GameStatisticsType.h"
#include "Global/Storage/Reward.h"

#include <string_view>
#include <vector>

class AchievementInfo;
class Sprite;

class AchievementEvent : public BaseEvent
{
};
class AchievementUpgradeEvent : public AchievementEvent
{
};

struct AchievementEventParametrs
{
    const Sprite* icon = nullptr;
};

struct AchievementReward : Reward
{
};

// Told by an achievement that went up.
class IAchievementRate
{
public:
    virtual ~IAchievementRate() = default;
    virtual void IncreaseLevel(GameStatisticsType type, int level) = 0;
};

// Achievements follow the counters of the player's life, one for each counter at most.
class IAchievementManager : public virtual IPostResolved,
                            public IAchievementRate,
                            public IEventController<AchievementEvent, AchievementEventParametrs>
{
public:
    // The new total of a counter, or of one ID of it.
    virtual void SetAchievementRate(GameStatisticsType type, float count) = 0;
    virtual void SetAchievementRate(GameStatisticsType type, std::string_view id, float count) = 0;

    virtual const std::vector<const AchievementInfo*>& GetAchievements() const = 0;

    // Pays for all levels that were reached and not paid yet, and returns what it gave.
    virtual std::vector<AchievementReward> CollectReward(GameStatisticsType type) = 0;

    // Levels paid, and levels reached.
    virtual int GetRewardLevelByType(GameStatisticsType type) const = 0;
    virtual int GetCurrentLevelByType(GameStatisticsType type) const = 0;
};
