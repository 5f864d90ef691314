#include "Mission/TrafficManager/TrafficManager.h"

#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

namespace
{
constexpr const char* TrafficSedan = "Vehicle/Car/Cadilo";

// Of a street, on the side where one drives north.
constexpr Vector3 Lane{-58.15f, 0.0f, -99.0f};

// On the roads of the city, without anything else of it.
class TrafficManagerTest : public MissionTest
{
protected:
    using MissionTest::MissionTest;

    TrafficManager& Traffic() { return static_cast<TrafficManager&>(Bean<ITrafficManager>()); }

    // On its way north.
    int Drive(const Vector3& position, float speed = 10.0f, const char* car = TrafficSedan)
    {
        const int id = Park(car, {"NPC/SimpleMan1"}, position);
        const std::shared_ptr<VehicleStatus> status = Traffic().RemoveVehicleControl(id);
        status->lastVelocity = {0, 0, speed};
        Traffic().AddVehicleControl(status);
        return id;
    }

    Vector3 PlaceOf(int id)
    {
        Vector3 position;
        Quaternion rotation;
        Traffic().GetVehiclePositionAndRotation(id, position, rotation);
        return position;
    }

    // The player, in the lane.
    SceneObject& StandAtRedLight()
    {
        SceneObject& light = SceneObject::Create("Light");
        light.SetPosition(Lane + Vector3::Forward * 32.0f);
        light.SetLayer(Layers::Find("CarBarriers"));
        light.Add<BoxCollider>().SetSize({3.6f, 1.5f, 0.4f});
        Player().TeleportPlayer(Lane + Vector3::Forward * 27.0f, {}, true);
        return light;
    }

    HitParams Shot(int id, float damage, int attacker = -1)
    {
        return {.ownerId = id, .otherId = attacker, .damage = damage, .damageType = DamageType::Bullet};
    }
};

// Where AI drivers find their way.
class LostCarsTest : public TrafficManagerTest
{
protected:
    LostCarsTest()
        : TrafficManagerTest(
              R"(, {"name": "Ways", "components": [{"class": "NavSurface", "area": "Drive", "radius": 2, "height": 2.5, "size": [300, 300]}]})")
    {
    }
};

// Where the table of the city holds.
class BusyStreetsTest : public TrafficManagerTest
{
protected:
    BusyStreetsTest() : TrafficManagerTest("", true) {}
};
}

TEST_F(TrafficManagerTest, KeepsToItsLaneStopsForPeopleAndGoesRoundWhoStays)
{
    const int id = Drive(Lane);
    world.Run(1.0f);
    const Vector3 onTheWay = PlaceOf(id);
    EXPECT_NEAR(onTheWay.x, Lane.x, 0.1f);
    EXPECT_NEAR(onTheWay.z, Lane.z + 10.0f, 0.5f);

    Player().TeleportPlayer(onTheWay + Vector3{0, 0, 15}, {}, true);
    const float health = Player().GetPlayerHP();
    world.Run(4.0f);
    const Vector3 stop = PlaceOf(id);
    world.Run(1.0f);
    EXPECT_EQ(PlaceOf(id), stop);
    EXPECT_LT(stop.z, Player().GetPlayerPosition().z - 2.5f);
    world.Run(9.0f);
    EXPECT_GT(PlaceOf(id).z, Player().GetPlayerPosition().z + 5.0f);
    EXPECT_NEAR(PlaceOf(id).x, Lane.x, 0.5f);
    EXPECT_EQ(Player().GetPlayerHP(), health);
}

TEST_F(TrafficManagerTest, WaitsBehindThePlayerWhileTheLightIsRed)
{
    SceneObject& light = StandAtRedLight();
    const int id = Drive(Lane);
    world.Run(15.0f);
    EXPECT_LT(PlaceOf(id).z, Player().GetPlayerPosition().z - 2.5f);
    light.SetActive(false);
    world.Run(15.0f);
    EXPECT_GT(PlaceOf(id).z, light.Position().z);
}

TEST_F(TrafficManagerTest, WaitsNoSecondRedLightBehindThePlayerWhoStays)
{
    SceneObject& light = StandAtRedLight();
    SceneObject& fence = SceneObject::Create("Fence"); // nobody passes him at green
    fence.SetPosition(Player().GetPlayerPosition() + Vector3::Forward * 1.5f);
    fence.SetLayer(Layers::Find("IgnoreWheelController"));
    fence.Add<BoxCollider>().SetSize({40.0f, 2.0f, 0.2f});
    const int id = Drive(Lane);
    world.Run(10.0f);
    light.SetActive(false);
    world.Run(6.0f);
    EXPECT_LT(PlaceOf(id).z, Player().GetPlayerPosition().z - 2.5f);
    light.SetActive(true);
    fence.SetActive(false);
    world.Run(10.0f);
    EXPECT_GT(PlaceOf(id).z, Player().GetPlayerPosition().z);
}

TEST_F(TrafficManagerTest, CarsHopWhenTheyDance)
{
    const int id = Park(TrafficSedan, {}, {10, 0, 10});
    world.Run(1.0f);
    Bean<IStatusEffectManager>().AddStatus(StatusEffectType::Dance, id, -1, PlaceOf(id));
    world.Run(0.15f);
    EXPECT_GT(PlaceOf(id).y, 0.1f);
}

TEST_F(TrafficManagerTest, GoesRoundACarThatWasLeftWithoutAPush)
{
    const Vector3 obstacle = Lane + Vector3::Forward * 30.0f;
    const int standing = Park(TrafficSedan, {}, obstacle);
    const int id = Drive(Lane + Vector3::Forward * 10.0f);
    const int next = Drive(Lane);
    world.Run(4.0f);
    EXPECT_LT(PlaceOf(id).z, obstacle.z - 3.0f);
    world.Run(20.0f);
    EXPECT_GT(PlaceOf(id).z, obstacle.z + 3.0f);
    EXPECT_GT(PlaceOf(next).z, obstacle.z + 3.0f);
    EXPECT_LT(Distance(PlaceOf(standing), obstacle), 0.1f);
}

TEST_F(TrafficManagerTest, AVanGoesRoundTheTailOfAHelicopter)
{
    SceneObject& tail = SceneObject::Create("Tail");
    tail.SetPosition(Lane + Vector3{0.0f, 1.9f, 30.0f});
    tail.SetLayer(Layers::Find("IgnoreWheelController"));
    tail.Add<BoxCollider>().SetSize({0.5f, 0.5f, 4.6f});
    const int id = Drive(Lane, 10.0f, "Vehicle/Car/Van");
    float nearest = INFINITY;
    for (int i = 0; i < 240; ++i)
    {
        world.Run(0.1f);
        const Vector3 way = PlaceOf(id) - tail.Position();
        if (std::abs(way.z) < 4.0f)
            nearest = std::min(nearest, std::abs(way.x));
    }
    EXPECT_GT(PlaceOf(id).z, tail.Position().z + 4.0f);
    EXPECT_GT(nearest, 1.1f);
}

TEST_F(TrafficManagerTest, SetsOffSlowlyFromTheKerb)
{
    const int id = Drive(Lane, 0.0f);
    world.Run(0.5f);
    const float way = PlaceOf(id).z - Lane.z;
    EXPECT_GT(way, 1.0f);
    EXPECT_LT(way, 3.5f);
}

TEST_F(TrafficManagerTest, PhysicsMovesItOnlyWhileItIsBumped)
{
    const int id = Park(TrafficSedan, {"NPC/SimpleMan1"}, {10, 0, 10});
    const auto isSimple = [] { return Scenes::FindComponents<ISimpleCarPresenter>().size() == 1; };
    std::vector<int> crew, crewAfterwards;
    Traffic().GetChildrensIds(id, crew);
    EXPECT_EQ(crew.size(), 1u);
    EXPECT_TRUE(isSimple());

    SceneObject& ball = SceneObject::Create("Ball");
    ball.SetPosition({12, 0.6f, 10});
    ball.Add<SphereCollider>();
    ball.Add<Rigidbody>().SetVelocity({-4, 0, 0});
    world.Run(0.5f);
    EXPECT_FALSE(isSimple());
    ball.Destroy();
    RunUntil(isSimple);
    Traffic().GetChildrensIds(id, crewAfterwards);
    EXPECT_EQ(crew, crewAfterwards);
}

TEST_F(TrafficManagerTest, PushesAsideWhatLiesInTheStreetButFeelsWhatIsThrown)
{
    const int id = Drive(Lane);
    const auto isSimple = [] { return Scenes::FindComponents<ISimpleCarPresenter>().size() == 1; };
    SceneObject& thing = SceneObject::Create("Thing");
    thing.SetPosition(Lane + Vector3{0.2f, 0.5f, 12.0f});
    thing.Add<BoxCollider>();
    thing.Add<PseudoDynamicObject>();
    auto& body = thing.Add<Rigidbody>();
    world.Run(4.0f);
    EXPECT_TRUE(isSimple());
    EXPECT_GT(PlaceOf(id).z, thing.Position().z + 3.0f);

    for (const float speed : {6.0f, 50.0f})
    {
        RunUntil(isSimple);
        thing.SetPosition(PlaceOf(id) + Vector3{2.5f, 1.1f, 2.0f});
        body.SetVelocity({-speed, 0, 0});
        world.Run(0.4f);
        EXPECT_FALSE(isSimple()) << speed;
    }
}

TEST_F(TrafficManagerTest, GivesADrivingCarAwayWithItsSpeedAndCrew)
{
    const int id = Drive(Lane);
    world.Run(1.0f);
    const std::shared_ptr<VehicleStatus> status = Traffic().RemoveVehicleControl(id);
    EXPECT_NEAR(status->lastVelocity.z, 12.0f, 0.1f); // a little faster than here
    EXPECT_EQ(status->npcStatus.size(), 1u);
    EXPECT_FALSE(Traffic().RemoveVehicleControl(id));
    EXPECT_FALSE(Traffic().IsContainsParentId(id));

    status->lastWorldPosition = {0, 0, 900}; // where nobody is
    Traffic().AddVehicleControl(status);
    EXPECT_FALSE(Traffic().IsContainsParentId(id));
}

TEST_F(TrafficManagerTest, ParkedCarsTakeHitsAndPushes)
{
    const std::pair<const char*, std::function<void(int)>> pushes[] = {
        {"kick", [&](int id) { Traffic().Kick(id, 1.0f, 5000.0f, PlaceOf(id) + Vector3::Up, Vector3::Right); }},
        {"rope", [&](int id) { Traffic().Drag(id, Vector3::Right, 10.0f); }},
        {"telekinesis",
         [&](int id) {
             Traffic().Grab(id, {4, 2, 0});
         }},
        {"jump pad",
         [&](int id) {
             Traffic().ApplyJumperForce(id, {4, 4, 0});
         }},
        {"explosion", [&](int id)
         { Traffic().Explode(id, -1, {}, Vector3::Right, 1.0f, DamageType::Fire, 9000.0f, ForceMode::Impulse); }}};
    float z = 10.0f;
    for (const auto& [name, push] : pushes)
    {
        const int id = Park(TrafficSedan, {}, {10, 0, z += 8.0f});
        const Vector3 place = PlaceOf(id);
        push(id);
        world.Run(0.3f);
        EXPECT_GT(PlaceOf(id).x, place.x + 0.1f) << name;
    }

    const int id = Park(TrafficSedan, {}, {-20, 0, 0});
    Traffic().Hit(Shot(id, 100.0f));
    EXPECT_TRUE(Traffic().IsContainsParentId(id));
    Traffic().Hit(Shot(id, 1000.0f));
    EXPECT_FALSE(Traffic().IsContainsParentId(id));
    EXPECT_TRUE(Bean<IUniversalDialer>().Dial<IKickableManager>(id).IsContainsParentId(id)); // the wreck
}

TEST_F(TrafficManagerTest, ClearsTheLanesButKeepsThePlayersLastCar)
{
    const int parked = Park(TrafficSedan, {}, Lane + Vector3{3, 0, 0});
    std::vector<int> left;
    for (int i = 0; i < 3; ++i)
    {
        left.push_back(Park(TrafficSedan, {}, Lane + Vector3{0, 0, 10.0f * static_cast<float>(i)}));
        const std::shared_ptr<VehicleStatus> status = Traffic().RemoveVehicleControl(left.back());
        if (i > 0)
            status->playerLeftTime = Time::Now();
        Traffic().AddVehicleControl(status);
    }
    EXPECT_EQ(Traffic().GetParkedCarsForBoarding(), (std::vector{parked, left[0], left[1]}));
    world.Run(50.0f);
    for (const int id : left)
        EXPECT_TRUE(Traffic().IsContainsParentId(id));
    world.Run(20.0f);
    EXPECT_FALSE(Traffic().IsContainsParentId(left[0]));
    EXPECT_FALSE(Traffic().IsContainsParentId(left[1]));
    EXPECT_TRUE(Traffic().IsContainsParentId(left[2]));
    EXPECT_TRUE(Traffic().IsContainsParentId(parked));
    world.Run(250.0f);
    EXPECT_FALSE(Traffic().IsContainsParentId(left[2]));
}

TEST_F(TrafficManagerTest, KnowsTheRightSideOfAStreet)
{
    const Vector3 place{-60.5f, 0.0f, -80.0f};
    EXPECT_LT(Distance(Traffic().KeepRight(place, Vector3::Forward), {-58.15f, 0.0f, -80.0f}), 0.1f);
    EXPECT_LT(Distance(Traffic().KeepRight(place, -Vector3::Forward), {-61.85f, 0.0f, -80.0f}), 0.1f);
    EXPECT_EQ(Traffic().KeepRight({-30, 0, -80}, Vector3::Forward), Vector3(-30, 0, -80));
}

TEST_F(LostCarsTest, RejoinOnALaneAndAlongIt)
{
    const int id = Drive(Lane + Vector3{-8, 0, 20});
    auto& drivers = Bean<ISmartCarManager>();
    drivers.AddVehicleControl(Traffic().RemoveVehicleControl(id));
    drivers.SetCarBehaviour(id, CarBehaviourType::ReturnToTraffic);
    RunUntil([&] { return Traffic().IsContainsParentId(id); });
    EXPECT_TRUE(Traffic().IsOnLane(PlaceOf(id), Vector3::Forward));
    const Vector3 place = PlaceOf(id);
    world.Run(3.0f);
    EXPECT_GT(Distance(PlaceOf(id), place), 8.0f);
}

// Parked, or with a crew that waits.
TEST_F(BusyStreetsTest, ACarThatStandsGivesWayToWhatIsPushedAgainstIt)
{
    world.Run(20.0f); // until there are queues
    for (const bool isParked : {true, false})
    {
        ISimpleCarPresenter* standing = nullptr;
        std::map<int, int> looks; // at which a car stood
        std::vector<int> crew;
        RunUntil(
            [&]
            {
                for (ISimpleCarPresenter* car : Scenes::FindComponents<ISimpleCarPresenter>())
                {
                    int& stood = looks[car->ID()];
                    stood = car->GetRootGameObject().Get<Rigidbody>()->Velocity().IsZero() ? stood + 1 : 0;
                    if (stood > 10 && Traffic().GetChildrensIds(car->ID(), crew) != isParked)
                        standing = car;
                }
                return standing != nullptr;
            });
        ASSERT_TRUE(standing);
        const int id = standing->ID();
        const Quaternion rotation = standing->GetRotation();
        SceneObject& thing = SceneObject::Create("Thing");
        thing.SetPose(standing->GetPosition() + rotation * Vector3{1.6f, 0.6f, 0}, rotation);
        thing.Add<BoxCollider>();
        thing.Add<PseudoDynamicObject>();
        thing.Add<Rigidbody>().SetVelocity(rotation * Vector3{-2, 0, 0});
        world.Run(0.3f);
        EXPECT_TRUE(std::ranges::none_of(Scenes::FindComponents<ISimpleCarPresenter>(),
                                         [id](const auto* car) { return car->ID() == id; }));
    }
}

TEST_F(BusyStreetsTest, CarsComeAndGoUnseen)
{
    auto& camera = Bean<ICameraManager>();
    std::set<int> known;
    for (int i = 0; i < 60 * 40; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        for (const ICarPresenter* car : Scenes::FindComponents<ICarPresenter>())
            if (known.insert(car->ID()).second)
            {
                EXPECT_FALSE(camera.IsInCameraFrustrum(car->GetPosition())) << car->ID();
                EXPECT_GT(Distance(car->GetPosition(), Player().GetPlayerPosition()), 29.0f);
            }
    }
    EXPECT_GT(Traffic().GetCountMoveCar(), 10);
    EXPECT_GT(Traffic().GetCountParkingCar(), 3);

    Player().TeleportPlayer({440, 0, -440}, Quaternion::Euler(0, 90, 0), true);
    world.Run(20.0f);
    EXPECT_EQ(Traffic().GetCountMoveCar() + Traffic().GetCountParkingCar(), 0);
}
