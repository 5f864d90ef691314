#include "Bench/AddVehicle.h"
#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/TrafficManager/TrafficManager.h"

namespace
{
// Cars with a driver on the roads around the player, on a level ground.
struct Traffic : OpenMission
{
    explicit Traffic(int count)
    {
        SceneContext& services = SceneContext::Instance();
        manager = static_cast<TrafficManager*>(&services.GetBean<ITrafficManager>());
        const auto& roads = services.GetBean<IRoadManager>();
        for (int i = 0; manager->GetCountMoveCar() < count; i += 2)
        {
            const RoadPoint& place = roads.GetRoadPoint(i, RoadMapType::CAR);
            AddVehicle(*manager, "Vehicle/Car/Cadilo", "NPC/SimpleMan1", place.point, place.rotation);
        }
        world.Run(1.0f);
    }

    TrafficManager* manager;
};

void Step(benchmark::State& state)
{
    const Traffic traffic(30);
    for (auto _ : state)
        traffic.manager->PhysicsStep();
}

void Play(benchmark::State& state, int count)
{
    Traffic traffic(count);
    for (auto _ : state)
        traffic.world.RunFrame(0.02f);
}

const Benchmark step{"30 cars of the traffic drive for one physics step", Step, nullptr, Goal::Microseconds(90)};
const Benchmark frame{"A frame and step with 30 cars of the traffic, against a mission without them",
                      [](benchmark::State& state) { Play(state, 30); }, [](benchmark::State& state) { Play(state, 0); },
                      Goal::Microseconds(500)};
}
