#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Common/StatusEffects/IStatusEffectReceiverManager.h"
#include "Common/StatusEffects/StatusEffectManager.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/World.h"
#include "Mission/RuntimeID/EntityMap.h"
#include "Mission/UniversalDialing/HitReceiver/IHitReceiverManager.h"

namespace
{
constexpr int StatusEffectManagerCount = 12;
constexpr int EffectCount = 100;

// Takes every hit and effect on its entities.
class Targets final : public Component, public IStatusEffectReceiverManager, public IHitReceiverManager
{
public:
    bool IsContainsParentId(int id) const override { return entities.Contains(id); }
    bool IsContainsChildId(int) const override { return false; }
    void Hit(const HitParams&) override { ++count; }
    bool IsHitTargetLivelyAndNotDead(int, const Vector3&, const Vector3&) const override { return true; }
    void UpdateStatusEffect(const StatusEffectStuff&) override { ++count; }
    void RemoveStatusEffect(const StatusEffectStuff&) override {}
    bool IsIgnoreStatusEffect(int, std::string_view) const override { return false; }

    EntityMap<char> entities;
    int count = 0;
};
const ComponentClass<Targets> targetsClass{"BenchStatusTargets"};

void RunEffects(benchmark::State& state)
{
    std::string managers;
    for (int i = 0; i < StatusEffectManagerCount; ++i)
        managers += R"("BenchStatusTargets", )";
    ContentFiles::Define("Scenes/Effects", R"({"objects": [
        {"name": "Context", "components": [{"class": "GlobalContext", "singletonBeanPresetObjects": ["Services"]}]},
        {"name": "Services", "components": [)" +
                                               managers + R"("UniversalDialer", "StatusEffectManager",
            {"class": "DatabaseManager", "statusEffectDataBase": "/Databases/StatusEffects"}]}]})");
    World world;
    world.LoadScene("Effects");
    auto& effects = GlobalContext::Instance().GetBean<StatusEffectManager>();
    const std::vector<Targets*> targets = GlobalContext::Instance().GetBeans<Targets>();
    constexpr const char* Names[] = {"Flame", "Freeze", "Telekinetic", "Dance"};
    for (int id = 1; id <= EffectCount; ++id)
    {
        targets[id % StatusEffectManagerCount]->entities[id] = true;
        effects.AddStatus(Names[id % std::size(Names)], id, -1, {});
    }
    for (auto _ : state)
        effects.PhysicsStep();
}

const Benchmark runEffects{"A step of 100 status effects", RunEffects, nullptr, Goal::Microseconds(5.0)};
}
