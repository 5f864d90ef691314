/*
 * Measures what people on foot add to a frame. Walk runs the same mission once with a crowd and
 * once with nobody, and the goal limits the difference, so the cost of the mission itself doesn't
 * matter. 300 us for 100 people and 2,700 us for 900 both come to 3 us for each.
 */
#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianManager.h"
#include "Mission/RoadMap/IRoadManager.h"

namespace
{
// So many on the pavements of the city, on a level ground.
void Walk(benchmark::State& state, int count)
{
    OpenMission mission;
    SceneContext& services = SceneContext::Instance();
    auto& crowd = static_cast<PedestrianManager&>(services.GetBean<IPedestrianManager>());
    const auto& roads = services.GetBean<IRoadManager>();
    const auto& person = services.GetBean<IDatabaseManager>().GetInfo<NPCInfo>("NPC/SimpleMan1");
    const int points = roads.GetCountRoadPoints(RoadMapType::Pedestrian);
    // Spreads them evenly over all points by multiplying before dividing: with 400 points, 100
    // people stand at 0, 4, 8 and so on to 396. With more people than points, neighbours share
    // one. For nobody the loop isn't entered, so it never divides by zero.
    for (int i = 0; i < count; ++i)
        crowd.SpawnWalker(person, roads.GetRoadPoint(i * points / count, RoadMapType::Pedestrian));
    // Three seconds to get them walking, outside the timed loop.
    mission.world.Run(3.0f);
    for (auto _ : state)
        mission.world.RunFrame(0.02f);
}

const Benchmark walk{"A frame and step with 100 people who walk, against a mission without them",
                     [](benchmark::State& state) { Walk(state, 100); }, [](benchmark::State& state) { Walk(state, 0); },
                     Goal::MicrosecondsMore(300)};
const Benchmark walkMany{"The same with 900", [](benchmark::State& state) { Walk(state, 900); },
                         [](benchmark::State& state) { Walk(state, 0); }, Goal::MicrosecondsMore(2700)};
}
