#pragma once

#include "Mission/QuestManager/IQuestManager.h"

struct RewardContainer
{
    int rewardExp = 0;
    std::vector<QuestReward> rewards;

    // Adds to what is there: one entry for each item.
    void Add(const RewardContainer& other);

    void Describe(Fields& fields) { fields("rewardExp", rewardExp)("rewards", rewards); }
};

// The stars of a quest, in ascending order of their scores.
struct StarThresholdContainer
{
    struct Threshold
    {
        int score = 0;                   // at least
        RewardContainer mainRewards;     // for the first time
        RewardContainer repeatedRewards; // and for each later one

        void Describe(Fields& fields)
        {
            fields("score", score)("mainRewards", mainRewards)("repeatedRewards", repeatedRewards);
        }
    };

    int MaxStars() const { return static_cast<int>(thresholds.size()); }

    // How many are earned with this score.
    int GetStars(int score) const;

    void Describe(Fields& fields) { fields("thresholds", thresholds); }

    std::vector<Threshold> thresholds;
};
