#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/World.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/QuietAchievements.h"
#include "Global/Testing/QuietTracking.h"

#include <map>

namespace
{
constexpr int ItemCount = 500;

std::string ItemName(int i)
{
    return "Weapon/Pistol/G" + std::to_string(i);
}

// What each shot does. The item map is saved every time, which must not copy it.
void ChangeItemCount(benchmark::State& state)
{
    ContentFiles::Define("Scenes/Menu", R"({"objects": [
        {"name": "Context", "components": [{"class": "GlobalContext", "isTestContext": true, "singletonBeanPresetObjects": ["Services"]}]},
        {"name": "Services", "components": ["MainThreadExecutor", "JSONSerializer", "CryptographyManager",
            "SerializationKeyBuilder", "PreferenceVersionManager", "PreferenceManager", "DatabaseManager",
            {"class": "LoadSceneManager", "scenesDatabase": {"class": "ScenesDatabase"}},
            "LocalizationManager", "PoolManager", "NetworkResourcesManager", "SlotsManager",
            "GameStatisticsManager", "StorageManager"]},
        {"name": "Loading", "template": "/Menu/Loading"}]})");
    World world;
    world.LoadScene("Menu");
    auto& storage = GlobalContext::Instance().GetBean<IStorageManager>();
    for (int i = 0; i < ItemCount; ++i)
        storage.SetItemCount(ItemName(i), 1'000'000'000);
    const std::string ammo = ItemName(ItemCount / 2);
    for (auto _ : state)
        storage.ChangeItemCount(ammo, -1);
}

void ChangeMap(benchmark::State& state)
{
    std::map<std::string, int> counts;
    for (int i = 0; i < ItemCount; ++i)
        counts[ItemName(i)] = 1'000'000'000;
    const std::string ammo = ItemName(ItemCount / 2);
    for (auto _ : state)
        benchmark::DoNotOptimize(--counts[ammo]);
}

const Benchmark changeItemCount{"Changing one of 500 item counts", ChangeItemCount, ChangeMap, Goal::Microseconds(1.0)};
}
