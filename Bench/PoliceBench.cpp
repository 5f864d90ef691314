/*
 * Measures a hunt at full stars twice: the police manager's own Frame on the bare plain of
 * OpenMission, and a whole world frame in the city. SendAllPolice brings either world to that
 * state before the timing.
 */
#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/PoliceManager.h"

namespace
{
// At full stars, once all have come that the police send.
PoliceManager& SendAllPolice(World& world)
{
    auto& police = SceneContext::Instance().GetBean<PoliceManager>();
    auto& player = SceneContext::Instance().GetBean<IPlayerManager>();
    player.Shelter(true);
    // Reports crimes until the stars are full, so it relies on their raising the stars sooner or
    // later; otherwise it wouldn't end.
    while (police.CurrentCriminalStars() < police.MaxCriminalStars())
        police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    world.Run(60.0f);
    return police;
}

void PoliceSearch(benchmark::State& state)
{
    OpenMission mission;
    PoliceManager& police = SendAllPolice(mission.world);
    // Calls the manager directly, so the rest of the world stands still between rounds.
    for (auto _ : state)
        police.Frame();
}
const Benchmark policeSearch{"The police search at full stars, for one frame", PoliceSearch, nullptr,
                             Goal::Microseconds(10)};

void RunHuntedCity(benchmark::State& state)
{
    World world;
    StartMission(world);
    SendAllPolice(world);
    for (auto _ : state)
        world.RunFrame(0.02f);
}
const Benchmark policeHunt{"A frame and step in the city, hunted at full stars", RunHuntedCity, nullptr,
                           Goal::Milliseconds(2)};
}
