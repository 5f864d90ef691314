/*
 * Fills the city around the player and times whole frames of it. The constructor of FullCity does
 * all the preparation in a fixed order: the mission starts, the player's position becomes the
 * middle, the streets are woken, and then vehicles, walkers, fighters and helicopters are added.
 * Play builds one such city before its loop, so only frames are timed. The second benchmark takes
 * the first city as its least work and so checks how the cost grows with the number of people and
 * vehicles.
 */
#include "Bench/AddVehicle.h"
#include "Bench/Benchmark.h"
#include "Bench/StartMission.h"

#include "Engine/Data/ContentFiles.h"
#include "Engine/Physics/Physics.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/Pedestrian/PedestrianManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SmartHelicopters/ISmartHelicopterManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"

#include <algorithm>

namespace
{
// The city with its props and the whole screen. Around the player 30 cars of the traffic, 100 who walk, 10 who fight, 3
// police cars and their helicopter, or so many times as many.
class FullCity
{
public:
    explicit FullCity(int times)
    {
        ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})"); // nobody else
        StartMission(world);
        auto& player = Bean<IPlayerManager>();
        player.Shelter(true);
        // Needed before anything is placed, as Nearest, AddFighters and the helicopters all
        // measure from it.
        middle = player.GetPlayerPosition();
        WakeAllStreets();
        // Asks after each crime, so it needn't know how many make a star.
        while (Bean<IPoliceManager>().CurrentCriminalStars() < 3)
            Bean<IPoliceManager>().PlayerCreateCriminal(Criminal::KillCar, -1, middle);

        int cars = 0;
        for (const RoadPoint* place : Nearest(RoadMapType::CAR))
        {
            // 33 is the 30 cars of the traffic and the 3 of the police. Fewer are added if the
            // places run out first.
            if (cars == 33 * times)
                break;
            // Skipped places aren't counted, so they don't change the share of police cars.
            if (!HasRoomForCar(*place))
                continue;
            // Every eleventh car is the police's, beginning with the first: of 33 these are
            // numbers 0, 11 and 22, which leaves 30 for the traffic.
            if (cars++ % 11 == 0)
                AddVehicle(Bean<ISmartCarManager>(), "Vehicle/Car/Police/Police", "NPC/Police1Normal", place->point,
                           place->rotation);
            else
                AddVehicle(Bean<ITrafficManager>(), "Vehicle/Car/Cadilo", "NPC/FatMan1", place->point, place->rotation);
        }
        const std::vector<const RoadPoint*> pavements = Nearest(RoadMapType::Pedestrian);
        // SpawnWalker is called on the class itself. The cast isn't checked, so the bean must
        // really be a PedestrianManager.
        auto& crowd = static_cast<PedestrianManager&>(Bean<IPedestrianManager>());
        // With more walkers than places the count wraps round and several start from one place.
        // There must be at least one place, or the remainder would divide by zero.
        for (size_t i = 0; i < 100 * static_cast<size_t>(times); ++i)
            crowd.SpawnWalker(Bean<IDatabaseManager>().GetInfo<NPCInfo>("NPC/SimpleMan1"),
                              *pavements[i % pavements.size()]);
        AddFighters(10 * times);
        // 30 m above the middle and 20 m apart, so that several don't start inside one another.
        for (int i = 0; i < times; ++i)
            AddVehicle(Bean<ISmartHelicopterManager>(), "Vehicle/Special/PoliceHelicopter", "NPC/PoliceSwat1",
                       middle + Vector3{20.0f * static_cast<float>(i), 30.0f, 0.0f}, {});
        // Three seconds for everybody to get going, before any frame is timed.
        world.Run(3.0f);
    }

    World world;

private:
    template <class T>
    static T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }

    // So that there is room for many.
    void WakeAllStreets() const
    {
        auto& sectors = Bean<ISectorManager>();
        // One object at the centre of each sector is tracked beside the player. They stay in the
        // scene, as the sectors go on following them.
        for (int sector = 0; sector < sectors.GetSectorCount(); ++sector)
        {
            SceneObject& eye = SceneObject::Create("Eye");
            eye.SetPosition(sectors.GetSectorCenter(sector));
            sectors.AddAdditionalTrackTransform(eye);
        }
        sectors.UpdateActiveSectorsNow();
    }

    std::vector<const RoadPoint*> Nearest(RoadMapType type) const
    {
        std::vector<const RoadPoint*> points;
        for (int i = 0; i < Bean<IRoadManager>().GetCountRoadPoints(type); ++i)
            if (const RoadPoint& point = Bean<IRoadManager>().GetRoadPoint(i, type); point.spawner && !point.isGuard)
                points.push_back(&point);
        // Nearest to the player first, so whoever takes places from the front fills the
        // surroundings before the outskirts.
        std::ranges::sort(points, {}, [this](const RoadPoint* point) { return Distance(point->point, middle); });
        return points;
    }

    // Otherwise they would stand in one another, and in those at the kerb.
    static bool HasRoomForCar(const RoadPoint& place)
    {
        // The sphere reaches from 0.2 m to 5.8 m above the place, so a level road under it doesn't
        // count as an obstacle.
        return !Physics::IsTouching(QueryShape::Sphere(place.point + Vector3::Up * 3.0f, 2.8f), Layers::All,
                                    Triggers::Ignored);
    }

    // On the promenade, policemen against gangsters.
    void AddFighters(int count) const
    {
        auto& people = Bean<INPCManager>();
        // Raised before the first one is spawned, to fit them all.
        people.SetMaxActiveNpc(count);
        for (int i = 0; i < count; ++i)
        {
            // Two rows 2 m apart, each fighter a metre further on: the first at (0, 8), the second
            // at (2, 9), the third at (0, 10). Even numbers are policemen, so the rows face each
            // other.
            const Vector3 place =
                middle + Vector3{2.0f * static_cast<float>(i % 2), 0.0f, 8.0f + static_cast<float>(i)};
            const int id = people.SpawnSmartNPC(i % 2 == 0 ? "NPC/Police1Normal" : "NPC/Boxer1", place, {});
            // So much health that nobody falls during the measurement, which would make later
            // frames cheaper than earlier ones.
            people.SetNPCCurrentHP(id, 1e9f);
            people.SetNPCRemovableInactiveSector(id, false);
        }
    }

    Vector3 middle;
};

void Play(benchmark::State& state, int times)
{
    FullCity city(times);
    for (auto _ : state)
        city.world.RunFrame(0.02f);
}

// The lambdas capture nothing and so turn into the plain function pointers that Benchmark takes;
// the number of times is fixed inside them.
const Benchmark fullCity{"A frame and step in the full city", [](benchmark::State& state) { Play(state, 1); }, nullptr,
                         Goal::Milliseconds(2)};
// If the single city takes 2 ms a frame, this one may take 20.
const Benchmark fullerCity{"The same with ten times as many people and vehicles",
                           [](benchmark::State& state) { Play(state, 10); },
                           [](benchmark::State& state) { Play(state, 1); }, Goal::Times(10)};
}
