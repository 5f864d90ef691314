/*
 * Measures mission frames with a crowd against the same mission without one. Meet does the work
 * for all three cases: it spawns the people, lets them settle and times the world's frames; a
 * count of zero gives the baseline.
 */
#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Mission/NPC/INPCManager.h"

namespace
{
// A mission on a wide square. Half of the people are policemen, half gangsters, far from the player.
void Meet(benchmark::State& state, int count, bool isFight)
{
    OpenMission mission;

    auto& people = SceneContext::Instance().GetBean<INPCManager>();
    // Set before anybody is spawned: everybody may be active in a fight, and nobody when they only
    // stand.
    people.SetMaxActiveNpc(isFight ? count : 0);
    for (int i = 0; i < count; ++i)
    {
        const bool isPoliceman = i % 2 == 0;
        // Neighbours in number face each other: 0 and 1 both stand at x = 100, with z = 0 and 6.
        // Twenty people make two rows of ten.
        const Vector3 place{100.0f + static_cast<float>(i / 2 % 10) * 2.0f, 0.0f,
                            (isPoliceman ? 0.0f : 6.0f) + static_cast<float>(i / 20) * 2.0f};
        const int id =
            people.SpawnSmartNPC(isPoliceman ? "NPC/Police1Normal" : "NPC/Boxer1", place, Quaternion::Identity);
        // So much that nobody falls while the frames are measured.
        people.SetNPCCurrentHP(id, 1e9f);
        people.SetNPCRemovableInactiveSector(id, false);
    }
    mission.world.Run(5.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

void Alone(benchmark::State& state)
{
    Meet(state, 0, false);
}
void Fight(benchmark::State& state)
{
    Meet(state, 20, true);
}
void Stand(benchmark::State& state)
{
    Meet(state, 100, false);
}

const Benchmark fight{"A frame and step with 20 people who fight, against a mission without them", Fight, Alone,
                      Goal::Microseconds(500)};
const Benchmark stand{"A frame and step with 100 people who only stand, against a mission without them", Stand, Alone,
                      Goal::Microseconds(200)};
}
