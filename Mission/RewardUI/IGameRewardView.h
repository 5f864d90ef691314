#pragma once

#include "Common/RewardUI/IRewardView.h"
#include "Mission/QuestManager/IQuestManager.h"

class IGameRewardView : public virtual IRewardView
{
public:
    virtual void DoubleCurrentReward() = 0;
    virtual void ToggleAdsButton(bool show) = 0;
};

class IGameRewardUIController : public virtual IUIController
{
public:
    virtual void DoubleRewardClick() = 0;

    // What the player can have a second time for an ad.
    virtual void SetRewardForDouble(const std::vector<QuestReward>& rewardsForDouble) = 0;
};
