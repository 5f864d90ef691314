/*
 * Measures the screen of a mission and, apart from it, the search for a route. RunFrames serves
 * both sides of the first comparison: the same mission with time stopped, once with its canvases
 * and once with them switched off. The route benchmark needs no world and works on the map asset
 * alone.
 */
#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Map/IMapManager.h"
#include "Engine/Data/Assets.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Mission/GPS/AlgorithmAStar.h"
#include "Mission/GPS/GpsCalculator.h"
#include "Mission/TargetMark/ITargetMarkManager.h"
#include "Mission/TargetMark/TargetMarkInfo.h"

namespace
{
// A mission that stands still, with or without its screen.
void RunFrames(benchmark::State& state, bool withScreen)
{
    World world;
    StartMission(world);
    // Follows StartMission, so that the mission begins before its time is stopped.
    Time::SetScale(0.0f);
    auto& map = SceneContext::Instance().GetBean<IMapManager>();
    auto& marks = SceneContext::Instance().GetBean<ITargetMarkManager>();
    // Walks a copy of the list, so that switching canvases off can't disturb the loop if it
    // changes the original.
    if (!withScreen)
        for (Canvas* canvas : std::vector(Canvas::InOrder()))
            canvas->Object().SetActive(false);
    for (auto _ : state)
    {
        // Sent anew in each frame with the same ids, 100000 to 100029, so the rounds don't pile up
        // more icons. They stand in a row from x = -160 to 130.
        for (int i = 0; withScreen && i < 30; ++i)
            map.SetMapIcon(100000 + i, MapIconType::RedDot, {-160.0f + 10.0f * static_cast<float>(i), 0.0f, -50.0f},
                           {});
        for (int i = 0; withScreen && i < 5; ++i)
            marks.SetTarget(TargetMarkType::EnemyTarget, -10 - i, {-160.0f, 0.0f, 10.0f * static_cast<float>(i)});
        world.RunFrame(0.02f);
    }
}

// Bars, markers, the map with thirty marks, a route.
void WholeScreen(benchmark::State& state)
{
    RunFrames(state, true);
}

void NoScreen(benchmark::State& state)
{
    RunFrames(state, false);
}

// From one corner of the city to the other, as if the last way were forgotten.
void Route(benchmark::State& state)
{
    const auto& map = Assets::Get<GpsMap>("City/GpsMap");
    const GpsCalculator calculator(map);
    AlgorithmAStar search(map);
    std::vector<Vector3> positions;
    float side = 1.0f;
    for (auto _ : state)
    {
        // Flips the corners: the first search runs from z = 130 to -130, the next from -130 to
        // 130. No two searches in a row are the same.
        side = -side;
        calculator.CalculatePath({-150, 0, -130 * side}, {210, 0, 130 * side}, search, true, positions);
        benchmark::DoNotOptimize(positions.data());
    }
}

const Benchmark screen{"A frame of all that is on the screen during a mission, with the map", WholeScreen, NoScreen,
                       Goal::MicrosecondsMore(60.0)};
const Benchmark route{"Route across the city", Route, nullptr, Goal::Microseconds(1000.0)};
}
