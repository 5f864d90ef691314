#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/StaticBatch.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/SectorManager/ISectorManager.h"

namespace
{
// Back and forth over the city, so fast that each frame finds other sectors below.
void NewSectors(benchmark::State& state)
{
    World world;
    StartMission(world);
    StaticBatch::PrepareAll();

    SceneObject& aircraft = SceneObject::Create("Aircraft");
    SceneContext::Instance().GetBean<ICameraManager>().SetFollowTarget(&aircraft, false);
    auto& sectors = SceneContext::Instance().GetBean<ISectorManager>();
    constexpr float ways[] = {-150, -50, 50, 150, 250, 150, 50, -50};
    int frame = 0;
    for (auto _ : state)
    {
        aircraft.SetPosition({ways[frame++ % std::size(ways)], 60.0f, 0.0f});
        sectors.UpdateActiveSectorsNow();
        world.RunFrame(1.0f / 60.0f);
        StaticBatch::PrepareAll();
    }
}
const Benchmark newSectors{"A frame in which the city wakes new sectors", NewSectors, nullptr, Goal::Milliseconds(4)};
}
