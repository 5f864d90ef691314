#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/EventController/EventController.h"
#include "Common/Stats/StatTypeInfo.h"
#include "Engine/Objects/Component.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/Storage/IStorageManager.h"

class StatsManager final : public Component, public EventOwner<IStatsManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<IStorageManager, ILoadSceneManager, IDatabaseManager>;

    float GetStatValue(std::string_view statType) const override { return GetStat(statType).value; }
    float GetStatModifiers(std::string_view statType) const override { return GetStat(statType).sumArg; }
    float GetStatMaxValue(std::string_view statType) const override;

    void PostResolved() override;

private:
    struct Stat
    {
        const StatTypeInfo* info = nullptr;
        float sumArg = 0.0f;
        float value = 0.0f;
    };

    // None for an unknown key.
    const Stat* FindStat(std::string_view statType) const;
    const Stat& GetStat(std::string_view statType) const;

    void OnEquipmentChanged(const SlotsEquipmentEventParametrs&) { RecalculateStats(); }
    void RecalculateStats();
    void Improve(std::string_view statType, float arg);

    Inject<IDatabaseManager> databaseManager;
    Inject<ISlotsManager> slotsManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Stat> stats; // ordered by key
    std::vector<const IInfo*> allEquippedItems;
};
