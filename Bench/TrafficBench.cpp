#include "Bench/Benchmark.h"
#include "Bench/OpenMission.h"

#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/TrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"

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
        const auto& person = services.GetBean<IDatabaseManager>().GetInfo<NPCInfo>("NPC/SimpleMan1");
        for (int i = 0; manager->GetCountMoveCar() < count; i += 2)
        {
            const RoadPoint& place = roads.GetRoadPoint(i, RoadMapType::CAR);
            const auto status = std::make_shared<CarStatus>();
            status->vehicleID = services.GetBean<IRuntimeGeneratorID>().GetUniqueID();
            status->info = &services.GetBean<IDatabaseManager>().GetInfo<CarInfo>("Vehicle/Car/Cadilo");
            status->currentHealth = 300.0f;
            status->lastWorldPosition = place.point;
            status->lastWorldRotation = place.rotation;
            status->roadPointForReturnToTraffic = &place;
            status->npcStatus = {
                std::make_shared<NPCStatus>(services.GetBean<IRuntimeGeneratorID>().GetUniqueID(), person, 100.0f)};
            manager->AddVehicleControl(status);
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
