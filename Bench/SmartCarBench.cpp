#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"
#include "Bench/StartMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/SmartCars/SmartCarManager.h"

namespace
{
// Drivers race through the city, each with a companion, and find their own ways.
void Race(benchmark::State& state, int count)
{
    World world;
    StartMission(world);

    auto& cars = SceneContext::Instance().GetBean<ISmartCarManager>();
    auto& roads = SceneContext::Instance().GetBean<IRoadManager>();
    for (int i = 0; i < count; ++i)
    {
        const RoadPoint& place = roads.GetRoadPoint(2 + i * 20, RoadMapType::CAR);
        const int id = cars.SpawnSmartCar("Vehicle/Car/Cadilo", {"NPC/SimpleMan1", "NPC/SimpleWoman1"}, place.point,
                                          place.rotation, -1.0f);
        cars.SetCarRemovableInactiveSector(id, false);
        cars.SetCarBehaviour(id, CarBehaviourType::TrafficVehicle);
    }
    world.Run(3.0f);
    for (auto _ : state)
        world.RunFrame(0.02f);
}

// Hunters with their crews, each on its way: behaviour, autopilot and drive model, without what physics and animation
// do.
void Hunt(benchmark::State& state)
{
    OpenMission mission;
    auto& cars = SceneContext::Instance().GetBean<SmartCarManager>();
    for (int i = 0; i < 20; ++i)
    {
        const int id =
            cars.SpawnSmartCar("Vehicle/Car/Police/Police", {"NPC/Police1Normal"},
                               {8.0f * static_cast<float>(i % 5), 0.1f, 40.0f + 12.0f * static_cast<float>(i / 5)},
                               Quaternion::Identity, -1.0f);
        cars.SetCarRemovableInactiveSector(id, false);
        cars.SetCarBehaviour(id, CarBehaviourType::QuestChaseCar);
    }
    mission.world.Run(2.0f);
    for (auto _ : state)
    {
        cars.PhysicsStep();
        cars.Frame();
    }
}
const Benchmark hunt{"20 AI drivers think and drive for one step", Hunt, nullptr, Goal::Microseconds(300)};

const Benchmark race{"A frame and step with 20 AI cars in the city, against a city without them",
                     [](benchmark::State& state) { Race(state, 20); }, [](benchmark::State& state) { Race(state, 0); },
                     Goal::MicrosecondsMore(300)};
}
