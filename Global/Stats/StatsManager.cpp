#include "Global/Stats/StatsManager.h"

#include "Common/Clothes/ClothesInfo.h"
#include "Common/Stats/StatSkillInfo.h"

#include <algorithm>

static const ComponentClass<StatsManager> componentClass{"StatsManager"};

void StatsManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    for (const StatTypeInfo* info : databaseManager->GetAllInfoByType<StatTypeInfo>())
        stats.push_back({info});
    std::ranges::sort(stats, {}, [](const Stat& stat) { return stat.info->statName; });
    RecalculateStats();
    slotsManager->AddListener<SlotsEquipmentEvent>(this, &StatsManager::OnEquipmentChanged, EventContextType::Global);
}

const StatsManager::Stat* StatsManager::FindStat(std::string_view statType) const
{
    const auto name = [](const Stat& stat) -> std::string_view { return stat.info->statName; };
    const auto place = std::ranges::lower_bound(stats, statType, {}, name);
    return place != stats.end() && name(*place) == statType ? &*place : nullptr;
}

const StatsManager::Stat& StatsManager::GetStat(std::string_view statType) const
{
    if (const Stat* stat = FindStat(statType))
        return *stat;
    databaseManager->TellMissing(statType);
    static const Stat none{};
    return none;
}

float StatsManager::GetStatMaxValue(std::string_view statType) const
{
    const Stat* stat = FindStat(statType);
    return stat ? stat->info->GetMaxValue() : 0.0f;
}

void StatsManager::RecalculateStats()
{
    if (stats.empty())
        return;
    for (Stat& stat : stats)
        stat.sumArg = stat.info->GetMinArg();

    allEquippedItems.clear();
    slotsManager->GetAllEquippedItems(allEquippedItems);
    for (const IInfo* item : allEquippedItems)
    {
        if (const auto* clothes = dynamic_cast<const ClothesInfo*>(item))
            for (const StatsUpgrade& upgrade : clothes->statsUpgrade)
                Improve(upgrade.statName, upgrade.modifier);
        if (const auto* skill = dynamic_cast<const StatSkillInfo*>(item))
            Improve(skill->statTypeName, skill->increaseArg);
    }

    for (Stat& stat : stats)
        stat.value = stat.info->valueCurve.Evaluate(stat.sumArg);
    eventController.RaiseEvent<StatsRecalculateEvent>({});
}

void StatsManager::Improve(std::string_view statType, float arg)
{
    if (const Stat* stat = FindStat(statType))
        stats[stat - stats.data()].sumArg += arg;
}
