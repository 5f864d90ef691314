#include "Mission/QuestManager/RewardContainer.h"

#include <algorithm>

void RewardContainer::Add(const RewardContainer& other)
{
    rewardExp += other.rewardExp;
    for (const QuestReward& reward : other.rewards)
    {
        const auto known = std::ranges::find(rewards, reward.rewardName, &QuestReward::rewardName);
        if (known == rewards.end())
            rewards.push_back(reward);
        else
            known->count += reward.count;
    }
}

int StarThresholdContainer::GetStars(int score) const
{
    const auto missed = std::ranges::find_if(thresholds, [&](const Threshold& star) { return star.score > score; });
    return static_cast<int>(missed - thresholds.begin());
}
