#include "Global/Gambles/WheelOfFortune/WheelItemsMaker.h"

#include "Engine/Maths/Random.h"
#include "Engine/Picture/Sprite.h"
#include "Global/Storage/IStorageManager.h"

#include <algorithm>

static const AssetClass<WheelOfFortuneDatabase> databaseClass{"WheelOfFortuneDatabase"};

namespace
{
constexpr float MinimumRateFirstStep = 0.5f;
constexpr float MaximumRateFirstStep = 1.0f;
constexpr int MaxWheelVariants = 3; // that are left to chance, and won lately
}

void WheelReward::Describe(Fields& fields)
{
    fields("Reward", reward)("ChanceRate", chanceRate)("ItemSprite", itemSprite)("Consumable", consumable);
    fields("IncludeAmmo", includeAmmo)("AmmoCount", ammoCount)("DoubleReward", doubleReward);
    fields("DoubleItemSprite", doubleItemSprite);
}

WheelItemsMaker::WheelItemsMaker(const WheelOfFortuneDatabase& database, int cellCount, const IStorageManager& storage)
    : storage(storage)
{
    for (const WheelReward& reward : database.hardRewards)
        cells.push_back(&reward);
    for (const WheelReward& reward : database.rewards)
        cells.push_back(&reward);
    cells.resize(std::min<size_t>(cells.size(), cellCount));
    hardCount = static_cast<int>(std::min(database.hardRewards.size(), cells.size()));
    const int different = static_cast<int>(cells.size());
    while (different > 0 && std::ssize(cells) < cellCount)
        cells.push_back(cells[Random::Range(0, different)]);
}

bool WheelItemsMaker::CanWin(int cell) const
{
    return cells[cell]->consumable || !storage.IsItemBought(cells[cell]->reward.rewardName);
}

// What the player must get first, else a few that chance has left over.
std::vector<int> WheelItemsMaker::Candidates() const
{
    std::vector<int> result;
    for (int i = 0; i < hardCount; ++i)
        if (!storage.IsItemBought(cells[i]->reward.rewardName))
            result.push_back(i);
    if (!result.empty())
        return result;

    const float first = Random::Range(MinimumRateFirstStep, MaximumRateFirstStep);
    const float second = Random::Range(0.0f, first);
    for (int i = 0; i < std::ssize(cells); ++i)
        if (std::ranges::find(cells, cells[i]) == cells.begin() + i && cells[i]->chanceRate < first && CanWin(i))
            result.push_back(i);
    for (size_t i = result.size(); i-- > 0 && result.size() > MaxWheelVariants;)
        if (cells[result[i]]->chanceRate >= second)
            result.erase(result.begin() + static_cast<ptrdiff_t>(i));
    while (result.size() > MaxWheelVariants)
        result.erase(result.begin() + Random::Range(0, static_cast<int>(result.size())));
    return result;
}

int WheelItemsMaker::ChooseReward(std::vector<int>& recent)
{
    if (recent.size() >= MaxWheelVariants)
        recent.clear();
    const std::vector<int> candidates = Candidates();
    if (candidates.empty())
        return -1;
    std::vector<int> fresh = candidates;
    std::erase_if(fresh, [&](int cell) { return std::ranges::find(recent, cell) != recent.end(); });
    if (fresh.empty())
    {
        recent.clear();
        fresh = candidates;
    }
    const bool isMissing = !storage.IsItemBought(cells[fresh.front()]->reward.rewardName);
    const int chosen = fresh.front() < hardCount && isMissing ? fresh.front()
                                                              : fresh[Random::Range(0, static_cast<int>(fresh.size()))];
    recent.push_back(chosen);
    return chosen;
}
