#include "Bindero/Core/Inject.h"
#include "Common/Clothes/ClothesInfo.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/DailyRewards/IDailyRewardManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeManager.h"

#include <algorithm>
#include <numeric>

// The first week of the catalogue comes once. After it the others come in an order that is drawn anew for each cycle.
class DailyRewardManager final : public Component, public IDailyRewardManager
{
public:
    bool DoesAnyDailyRewardAvailable() override;
    CurrentRewardWeek GetCurrentWeekRewards() override;
    void GiveCurrentDayReward() override;

private:
    using Days = std::vector<RewardDay>;
    const Days& WeekAt(int position) const;

    // Of the running cycle: the index of the week for each position. Empty when none was drawn, or when it doesn't fit
    // the weeks that there are now.
    std::vector<int> WeeksOrder() const;
    std::vector<int> RandomizeWeeksOrder(int lastWeekIndex) const;
    void BeginNextWeek();
    std::vector<int> AcceptedDays() const;

    // Weapons and clothes are given once.
    bool IsKept(const Reward& reward) const;

    Inject<IDatabaseManager> databaseManager;
    Inject<ITimeManager> timeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;

    std::vector<Days> allWeeksWithRewards; // without what the catalogue has lost
    DateTime lastRewardDate;
    DateTime currentDate;
    int dayDeltaFromLastReward = 0;
    int currentWeekIndex = 0; // a position in the cycle
    int currentDayIndex = 0;
};
static const ComponentClass<DailyRewardManager> componentClass{"DailyRewardManager", Singleton};

bool DailyRewardManager::DoesAnyDailyRewardAvailable()
{
    if (!timeManager->GetServerTime(currentDate))
        return false;
    lastRewardDate = preferenceManager->LoadValue("LastRewardDate", DateTime());
    dayDeltaFromLastReward = (currentDate - lastRewardDate).Days();
    if (dayDeltaFromLastReward < 0) // the clock once ran ahead
        dayDeltaFromLastReward = 1;
    return dayDeltaFromLastReward > 0 && !databaseManager->GetAllInfoByType<RewardWeek>().empty();
}

CurrentRewardWeek DailyRewardManager::GetCurrentWeekRewards()
{
    if (allWeeksWithRewards.empty())
        for (const RewardWeek* week : databaseManager->GetAllInfoByType<RewardWeek>())
            for (RewardDay& day : allWeeksWithRewards.emplace_back(week->daysWithRewards))
                std::erase_if(day.rewards,
                              [this](const Reward& reward) { return !databaseManager->Find(reward.rewardName); });
    const int lastPosition = static_cast<int>(allWeeksWithRewards.size()) - 1;
    currentWeekIndex = std::clamp(preferenceManager->LoadValue("LastWeekIndex", 0), 0, lastPosition);

    // -1 stands for a week that began and gave nothing yet.
    currentDayIndex = preferenceManager->LoadValue("LastRewardDayIndex", -1);
    if (currentDayIndex < 0 || lastRewardDate == DateTime())
        currentDayIndex = 0;
    else if (currentDayIndex + dayDeltaFromLastReward < static_cast<int>(WeekAt(currentWeekIndex).size()))
        currentDayIndex += dayDeltaFromLastReward;
    else
        BeginNextWeek();
    return {WeekAt(currentWeekIndex), AcceptedDays(), currentDayIndex};
}

bool DailyRewardManager::IsKept(const Reward& reward) const
{
    return databaseManager->FindInfo<WeaponInfo>(reward.rewardName) ||
           databaseManager->FindInfo<ClothesInfo>(reward.rewardName);
}

void DailyRewardManager::BeginNextWeek()
{
    const int count = static_cast<int>(allWeeksWithRewards.size());
    std::vector<int> order = WeeksOrder();
    ++currentWeekIndex;
    if (order.empty() || currentWeekIndex >= count)
    {
        order = RandomizeWeeksOrder(order.empty() ? 0 : order.back());
        preferenceManager->SaveValue("RandomizedRewardWeeksOrder", order);
        currentWeekIndex = std::min(1, count - 1);
    }
    currentDayIndex = 0;
    preferenceManager->SaveValue("LastWeekIndex", currentWeekIndex);
    preferenceManager->SaveValue("LastRewardDayIndex", -1);
    preferenceManager->SaveValue("AcceptedDays", std::vector<int>(WeekAt(currentWeekIndex).size()));
}

std::vector<int> DailyRewardManager::WeeksOrder() const
{
    const auto order = preferenceManager->LoadValue("RandomizedRewardWeeksOrder", std::vector<int>());
    std::vector<int> all(allWeeksWithRewards.size());
    std::iota(all.begin(), all.end(), 0);
    return std::ranges::is_permutation(order, all) ? order : std::vector<int>();
}

const DailyRewardManager::Days& DailyRewardManager::WeekAt(int position) const
{
    const std::vector<int> order = WeeksOrder();
    return allWeeksWithRewards.at(order.empty() ? position : order[position]);
}

// The first week stays where it is.
std::vector<int> DailyRewardManager::RandomizeWeeksOrder(int lastWeekIndex) const
{
    const int count = static_cast<int>(allWeeksWithRewards.size());
    std::vector<int> order(count);
    std::iota(order.begin(), order.end(), 0);
    for (int i = 1; i < count; ++i)
        std::swap(order[i], order[Random::Range(i, count)]);
    if (count > 2 && order[1] == lastWeekIndex)
        std::swap(order[1], order[Random::Range(1, count)]);
    return order;
}

std::vector<int> DailyRewardManager::AcceptedDays() const
{
    auto accepted = preferenceManager->LoadValue("AcceptedDays", std::vector<int>());
    accepted.resize(WeekAt(currentWeekIndex).size());
    return accepted;
}

void DailyRewardManager::GiveCurrentDayReward()
{
    if (dayDeltaFromLastReward <= 0)
        return;
    for (const Reward& reward : WeekAt(currentWeekIndex).at(currentDayIndex).rewards)
        if (!IsKept(reward))
            storageManager->ChangeItemCount(reward.rewardName, reward.count);
        else if (!storageManager->IsItemBought(reward.rewardName))
            storageManager->ChangeItemCount(reward.rewardName, 1);
    std::vector<int> accepted = AcceptedDays();
    accepted[currentDayIndex] = 1;
    preferenceManager->SaveValue("LastRewardDayIndex", currentDayIndex);
    preferenceManager->SaveValue("LastRewardDate", currentDate);
    preferenceManager->SaveValue("AcceptedDays", accepted);
    dayDeltaFromLastReward = 0;
}
