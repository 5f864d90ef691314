#include "Bench/Benchmark.h"

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Objects/Scene.h"
#include "Engine/World.h"
#include "Global/Testing/QuietAnalytics.h"
#include "Global/Testing/QuietTutorial.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/FakeShadow/FakeShadowManager.h"
#include "Mission/Testing/CameraServices.h"
#include "Mission/Testing/StillCamera.h"
#include "Mission/Water/IWaterManager.h"
#include "Mission/Water/WaterBounds.h"

namespace
{
constexpr float FrameLength = 1.0f / 60.0f;

// A busy street: 50 shadows, 20 questions about water, 10 hits a second.
class Street
{
public:
    explicit Street(const std::string& services)
    {
        ContentFiles::Define("Scenes/Street", R"({"objects": [
            {"name": "Ground", "BoxCollider": {"centre": [0, -1, 0], "size": [500, 2, 500]}},
            {"name": "Sea", "SimpleWaterBounds": {"center": [-600, -50, 0], "size": [200, 100, 200]}},
            {"name": "Context", "components": [{"class": "GlobalContext", "isTestContext": true,
                "singletonBeanPresetObjects": ["Services"]}]},
            {"name": "Services", "components": ["PoolManager", "QuietSceneLoading", "QuietPreferences",
                "QuietQuality"], "children": [)" + services +
                                                  "]}]}");
        world.LoadScene("Street");
    }

    World world;
};

void Surroundings(benchmark::State& state)
{
    Street street(R"({"template": "/Templates/Effects"}, {"template": "/Mission/Surroundings"},
                     {"template": "/Mission/Underwater"})");
    GlobalContext& context = GlobalContext::Instance();
    auto& effects = context.GetBean<IVFXManager>();
    auto& water = context.GetBean<IWaterManager>();
    auto& shadows = context.GetBean<IFakeShadowManager>();
    water.AddBounds(*Scenes::FindComponent<SimpleWaterBounds>());

    const FakeShadowSettings settings{
        .offset = {}, .scale = Vector3::One, .maxAlpha = 0.6f, .prototype = ShadowPrototype::Npc};
    SimpleDirectedVFXParameters hit("Hit/Dust");
    int frame = 0;
    for (auto _ : state)
    {
        if (++frame % 6 == 0)
            effects.EmitEffect(hit);
        for (int id = 0; id < FakeShadowManager::MaxShadows; ++id)
            shadows.DrawShadow(id, {{0.5f * id, 0, 0}, {}, Vector3::Forward}, settings);
        for (int i = 0; i < 20; ++i)
            benchmark::DoNotOptimize(water.IsInWater({static_cast<float>(i), 0, 0}));
        street.world.RunFrame(FrameLength);
    }
}

void EmptyStreet(benchmark::State& state)
{
    Street street("");
    for (auto _ : state)
        street.world.RunFrame(FrameLength);
}

const Benchmark surroundings{"Water, 50 ground shadows and effects, a frame", Surroundings, EmptyStreet,
                             Goal::Microseconds(100)};
}
