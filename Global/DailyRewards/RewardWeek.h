/*
 * Describes a week of rewards as data: a list of days in order, each with its own list of rewards,
 * read through Describe.
 */
#pragma once

#include "Common/Database/IInfo.h"
#include "Engine/Data/Assets.h"
#include "Engine/Data/RequiredFields.h"
#include "Global/Storage/Reward.h"

#include <vector>

struct RewardDay
{
    std::vector<Reward> rewards;

    void Describe(Fields& fields) { fields("rewards", rewards); }
};

// What the player gets for coming back day by day.
class RewardWeek final : public Asset, public IInfo
{
public:
    // The index serves as the name that IInfo asks for.
    const std::string& GetName() const override { return weekIndex; }
    void Describe(Fields& fields) override
    {
        fields("weekIndex", weekIndex);
        Required(fields)("daysWithRewards", daysWithRewards);
    }

    std::string weekIndex;
    std::vector<RewardDay> daysWithRewards; // any number
};
