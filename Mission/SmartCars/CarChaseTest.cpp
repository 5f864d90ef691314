/*
 * Plays out chases with police cars and checks where the cars and their crews end up. A car may
 * pass from the smart cars to the traffic or to the player, so the tests count its owners and look
 * for it with whoever has it now. They run the world for some seconds between steps, since
 * driving, dying and getting out take game time.
 */
#include "Engine/Maths/Random.h"
#include "Engine/Objects/Scene.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/DriverTest.h"

namespace
{
constexpr const char* CarChaseSedan = "Vehicle/Car/Cadilo";
constexpr const char* CarChasePoliceCar = "Vehicle/Car/Police/Police";
const std::vector<std::string> CarChasePatrol{"NPC/Police1Normal", "NPC/Police1Normal"};

// On ground where drivers find their way, with a lake.
class CarChaseTest : public DriverTest
{
protected:
    // The lake has its centre at x -60, right where CrewLeavesACarInWater spawns its car; the
    // other tests spawn theirs at x 0 to 20.
    CarChaseTest()
        : DriverTest(R"(,
            {"name": "Ways", "components": [
                {"class": "NavSurface", "size": [300, 300]},
                {"class": "NavSurface", "area": "Drive", "radius": 2, "height": 2.5, "size": [300, 300]}]},
            {"name": "Lake", "components": [
                {"class": "WaterHelper", "bounds": ["Lake"]},
                {"class": "SimpleWaterBounds", "center": [-60, 8, 0], "size": [20, 16, 20]}]})")
    {
    }

    ISmartCarManager& Cars() { return Bean<ISmartCarManager>(); }
    int SpawnPolice(const Vector3& place)
    {
        // The empty rotation is a default one, and -1 means no speed limit.
        return Cars().SpawnSmartCar(CarChasePoliceCar, CarChasePatrol, place, {}, -1.0f);
    }

    // Adds up the player and the vehicle managers that claim the car. 1 is a proper handover, 2
    // means that the former owner did not let go, and 0 that the car is gone.
    int CountOwners(int id)
    {
        int count = Player().IsCarIDPlayer(id) ? 1 : 0;
        for (IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
            count += owner->IsContainsParentId(id);
        return count;
    }

    // Asks one manager after the other, because the car may have changed hands since the last
    // call. If none knows it, the result is a default Vector3.
    Vector3 PlaceOf(int id)
    {
        Vector3 position;
        Quaternion rotation;
        for (IVehicleManager* owner : SceneContext::Instance().GetBeans<IVehicleManager>())
            if (owner->GetVehiclePositionAndRotation(id, position, rotation))
                break;
        return position;
    }

    // The driver, through his window.
    void ShootDriver(int id)
    {
        Vector3 place;
        Quaternion rotation;
        Cars().GetVehiclePositionAndRotation(id, place, rotation);
        // The offset and direction are turned with the car, so the bullet enters from its left at
        // the height of 0.9 however it stands. No one is named as the attacker, hence -1.
        Bean<IUniversalDialer>().Dial<IHitReceiverManager>(id).Hit(
            {.ownerId = id,
             .otherId = -1,
             .damage = 500.0f,
             .damageType = DamageType::Bullet,
             .hitPos = place + rotation * Vector3{-0.9f, 0.9f, -0.12f},
             .hitDir = rotation * Vector3::Right});
    }
};
}

TEST_F(CarChaseTest, TheDeadDontDriveOn)
{
    using enum CarBehaviourType;
    // The same course for five behaviours: four seconds of driving, the shot, two seconds to come
    // to rest, then less than half a metre of movement within one more second.
    for (CarBehaviourType behaviour : {CowardCar, PoliceCar, QuestChaseCar, TrafficVehicle, ReturnToTraffic})
    {
        const int id = SpawnPolice({20, 0.1f, -40});
        Cars().SetCarBehaviour(id, behaviour);
        world.Run(4.0f);
        // The shot only proves something if the smart car manager still has the car at this
        // moment. The failure is noted without ending the test, so the other behaviours get their
        // turn.
        if (!Cars().IsContainsParentId(id))
            ADD_FAILURE() << ToText(behaviour);
        ShootDriver(id);
        world.Run(2.0f);
        const Vector3 stop = PlaceOf(id);
        world.Run(1.0f);
        EXPECT_LT(Distance(PlaceOf(id), stop), 0.5f) << ToText(behaviour);
        world.Run(2.0f);
        EXPECT_FALSE(Cars().IsContainsParentId(id)) << ToText(behaviour) << " is left by the other one and parked";
        EXPECT_EQ(CountOwners(id), 1) << ToText(behaviour);
        // By now the traffic has the car. It is removed so that the next round can spawn at the
        // same place.
        Bean<ITrafficManager>().ForcedRemoveObjectByID(id);
    }
}

TEST_F(CarChaseTest, CrewLeavesACarInWater)
{
    MakeWanted(2);
    const int id = SpawnPolice({-60, 0.1f, 0});
    world.Run(6.0f);
    // Both policemen are on foot now, and the empty car belongs to the traffic.
    EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 2);
    EXPECT_TRUE(Bean<ITrafficManager>().IsContainsParentId(id));
}

// Whatever befalls the player on his way into it, in it and out of it.
TEST_F(CarChaseTest, ThePlayerStealsTheHuntersCar)
{
    // The fixed seed gives the same waits and mishaps in each run, so a failure can be repeated.
    RandomGenerator random{4};
    MakeWanted(2);
    for (int i = 0; i < 4; ++i)
    {
        Player().TeleportPlayer({}, {}, true);
        world.Run(0.5f);
        const int id = SpawnPolice({1.6f, 0.1f, 0});
        // The wait differs from round to round, so the mishaps start at different stages of the
        // hunters' arrival.
        world.Run(random.Range(0.1f, 6.0f));
        SufferMishaps(id, random);
        // Zero is allowed too, as the car may be destroyed along the way.
        EXPECT_LE(CountOwners(id), 1);
        // Each seated body in the scene must belong to a crew that one of the two managers counts.
        // More bodies than that would mean some were left behind.
        EXPECT_EQ(std::ssize(Scenes::FindComponents<TransportNPCPresenter>()),
                  Cars().GetNpcCount() + Bean<ITrafficManager>().GetNpcCount());
        // Either manager may have the car at the end, so both are told to remove it.
        Cars().ForcedRemoveObjectByID(id);
        Bean<ITrafficManager>().ForcedRemoveObjectByID(id);
    }
}

TEST_F(CarChaseTest, TheMissionEndsInAChase)
{
    // The mode switches between Tutorial and GlobalGame, so two rounds try the change in both
    // directions.
    for (int i = 0; i < 2; ++i)
    {
        Park(CarChaseSedan);
        GetIn();
        MakeWanted(2);
        const int id = SpawnPolice({0, 0.1f, -40});
        Drive(1.0f, 3.0f);
        EXPECT_TRUE(Cars().IsContainsParentId(id));
        auto& modes = GlobalContext::Instance().GetBean<IGameModeManager>();
        modes.RunGameMode(modes.CurrentGameMode() == GameModeType::Tutorial ? GameModeType::GlobalGame
                                                                            : GameModeType::Tutorial);
        world.Run(2.0f);
        // Waits until game time moves again, and only then counts who is left of the crews.
        RunUntil([] { return Time::Scale() > 0.0f; });
        world.Run(0.5f);
        EXPECT_EQ(Cars().GetNpcCount(), 0);
    }
}
