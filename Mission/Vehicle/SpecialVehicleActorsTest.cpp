#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/IView.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/AllocationCount.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/AirUI/IAirView.h"
#include "Mission/AircraftUI/IAircraftView.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/TankUI/ITankUIController.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/VehicleDelivery/DeliveryVehiclePresenter.h"
#include "Mission/VehicleDelivery/IVehicleDeliveryManager.h"

namespace
{
constexpr const char* Tank = "Vehicle/Special/Tank";
constexpr const char* Helicopter = "Vehicle/Special/HelicopterShark";
constexpr const char* Aircraft = "Vehicle/Special/Aircraft";

// The player stands beside a special vehicle on a wide level ground.
class SpecialVehicleActorsTest : public DriverTest
{
protected:
    int Place(const char* vehicle, const Vector3& player = {})
    {
        SceneObject& point = SceneObject::Create("Place");
        point.SetPosition(player + Vector3{2.35f, 0.3f, 0.0f});
        Bean<ISpecialVehicleManager>().SpawnSpecialVehicle(vehicle, point);
        world.Run(0.5f);
        int id = Bean<IRuntimeGeneratorID>().GetUniqueID();
        while (id > 0 && !IsParked(id))
            --id;
        return id;
    }

    std::shared_ptr<VehicleStatus> PlaceCar(const Vector3& position)
    {
        auto car = std::make_shared<CarStatus>();
        car->info = &Bean<IDatabaseManager>().GetInfo<VehicleInfo>("Vehicle/Car/Cadilo");
        car->vehicleID = Bean<IRuntimeGeneratorID>().GetUniqueID();
        car->currentHealth = static_cast<float>(car->info->defaultHealth);
        car->lastWorldPosition = position;
        Bean<ITrafficManager>().AddVehicleControl(car);
        return car;
    }

    // To the left side of the vehicle that is nearest.
    void GoToNearest(float aside)
    {
        const auto vehicles = Scenes::FindComponents<IVehiclePresenter>();
        const auto distance = [this](const IVehiclePresenter* vehicle)
        { return Distance(vehicle->GetPosition(), Player().GetPlayerPosition()); };
        const SceneObject& root = (*std::ranges::min_element(vehicles, {}, distance))->GetRootGameObject();
        Player().TeleportPlayer(root.Position() - root.Right() * aside, root.Rotation(), true);
        world.Run(0.5f);
    }

    void Climb(float throttle, float seconds)
    {
        Hold(InputType::VerticalHelicopter, throttle);
        world.Run(seconds);
    }

    bool IsParked(int id) { return Bean<ISpecialVehicleManager>().IsContainsParentId(id); }
    float Height() { return Player().GetPlayerPosition().y; }
    float Health(int id) { return Bean<ISpecialVehicleManager>().GetSpecialVehicleStatus(id)->currentHealth; }
};
}

TEST_F(SpecialVehicleActorsTest, TheTankGoesWhereTheStickPointsAndKeepsItsHealth)
{
    const int id = Place(Tank);
    GetIn();
    EXPECT_FALSE(IsParked(id));
    EXPECT_TRUE(Player().IsCarIDPlayer(id));
    EXPECT_TRUE(Bean<ITankView>().IsActive());
    ExpectSeenFromAllSides();

    const auto travel = [this](float aside, float ahead)
    {
        const Vector3 start = Player().GetPlayerPosition();
        const Vector3 nose = Bean<ICurrentActorProcessor>().GetCurrentActor()->GetPlayerRotation().Forward();
        Hold(InputType::HorizontalMove, aside);
        Drive(ahead, 4.0f);
        Hold(InputType::HorizontalMove, 0.0f);
        Drive(0.0f, 2.0f);
        return std::pair{Player().GetPlayerPosition() - start,
                         Dot(nose, Bean<ICurrentActorProcessor>().GetCurrentActor()->GetPlayerRotation().Forward())};
    };
    EXPECT_GT(travel(0.0f, 1.0f).first.z, 15.0f);
    const auto [back, turnedBack] = travel(0.0f, -1.0f);
    EXPECT_LT(back.z, -10.0f);
    EXPECT_GT(turnedBack, 0.9f) << "it backs up and doesn't turn round";
    const auto [aside, turned] = travel(1.0f, 0.0f);
    EXPECT_GT(aside.x, 5.0f);
    EXPECT_LT(turned, 0.5f);

    // As a car, by its hull
    Bean<IPreferenceManager>().SaveValue("IsTankInputsAboutCameraKey", false);
    Bean<ICanvasManager>().OpenSceneView();
    for (const float side : {1.0f, -1.0f})
    {
        Hold(InputType::HorizontalMove, side);
        Drive(-1.0f, 3.0f);
        const Quaternion hull = Bean<ICurrentActorProcessor>().GetCurrentActor()->GetPlayerRotation();
        EXPECT_LT(Dot(Player().GetPlayerVelocity(), hull.Forward()), -5.0f)
            << "it backs up with the brake, steered or not";
    }
    Hold(InputType::HorizontalMove, 0.0f);
    Drive(0.0f, 3.0f);

    Hit(id, 500.0f);
    PressInteract();
    RunUntil([this] { return IsOnFoot(); });
    EXPECT_FALSE(Bean<ITankView>().IsActive());
    EXPECT_TRUE(IsParked(id));
    EXPECT_NEAR(Health(id), 2000.0f, 50.0f);
    EXPECT_NEAR(Height(), 0.0f, 0.2f);
}

TEST_F(SpecialVehicleActorsTest, ATankThatIsTakenFromOthersIsATankEachTime)
{
    auto& cars = Bean<ISmartCarManager>();
    const int id = cars.SpawnSmartCar("Vehicle/Special/PoliceTank", {"NPC/SimpleMan1"}, {2.35f, 0.3f, 0.0f}, {}, -1.0f);
    cars.SetCarBehaviour(id, CarBehaviourType::None);
    world.Run(0.5f);
    for (int time = 0; time < 2; ++time)
    {
        GetIn();
        EXPECT_TRUE(Player().IsCarIDPlayer(id));
        EXPECT_TRUE(Bean<ITankView>().IsActive()) << time;
        EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 1) << "its driver is out";
        const Vector3 start = Player().GetPlayerPosition();
        Drive(1.0f, 2.0f);
        Drive(0.0f, 2.0f);
        EXPECT_GT(Distance(start, Player().GetPlayerPosition()), 4.0f);
        PressInteract();
        RunUntil([this] { return IsOnFoot(); });
        GoToNearest(2.35f);
    }
}

TEST_F(SpecialVehicleActorsTest, TheTankCrushesACar)
{
    const auto car = PlaceCar({2.35f, 0, 30});
    Place(Tank);
    GetIn();
    Drive(1.0f, 6.0f);
    EXPECT_TRUE(car->isDead);
    EXPECT_TRUE(Player().IsAlive());
}

TEST_F(SpecialVehicleActorsTest, TheTankMayBreakOnTheCarItCrushes)
{
    const auto car = PlaceCar({2.35f, 0, 30});
    const int id = Place(Tank);
    GetIn();
    world.Run(4.0f); // nothing harms the player right after the start
    Hit(id, Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetVehicleHP() - 1.0f);
    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return !Player().IsAlive(); });
    EXPECT_TRUE(car->isDead);
    RunUntil([this] { return Player().IsAlive(); });
    EXPECT_TRUE(IsOnFoot());
}

TEST_F(SpecialVehicleActorsTest, TheHelicopterRisesStaysAndLands)
{
    const int id = Place(Helicopter);
    GetIn();
    EXPECT_TRUE(Bean<IAirView>().IsActive());
    world.Run(4.0f); // the engine starts
    Climb(1.0f, 2.0f);
    Climb(0.0f, 3.0f);
    const float height = Height();
    EXPECT_GT(height, 10.0f);
    world.Run(2.0f);
    EXPECT_NEAR(Height(), height, 3.0f);
    Drive(1.0f, 2.0f);
    EXPECT_GT(Speed(), 8.0f);
    Drive(0.0f, 3.0f);
    for (int i = 0; i < 200 && Height() > 0.5f; ++i)
        Climb(Player().GetPlayerVelocity().y > -4.0f ? -0.2f : 0.2f, 0.1f);
    Climb(0.0f, 1.0f);
    EXPECT_LT(Height(), 0.6f);
    PressInteract();
    EXPECT_TRUE(IsOnFoot());
    EXPECT_TRUE(IsParked(id));
    EXPECT_GT(Health(id), 500.0f);
}

TEST_F(SpecialVehicleActorsTest, AHelicopterBesideWhereTheLandEndsLeavesItInTheAirOnly)
{
    SceneObject& end = SceneObject::Create("End");
    end.SetLayer(Layers::Find("Ends"));
    end.SetPosition({0, 50, 16});
    end.Add<BoxCollider>().SetSize({100, 100, 20});
    Place(Helicopter);
    GetIn();
    world.Run(6.0f); // the engine starts
    EXPECT_NEAR(Player().GetPlayerPosition().z, 0.0f, 0.5f) << "it doesn't slide over the ground";
    Climb(1.0f, 4.0f);
    EXPECT_LT(Player().GetPlayerPosition().z, -2.0f) << "its tail has room to turn";
}

TEST_F(SpecialVehicleActorsTest, TheAircraftTakesOffAndThePlayerJumpsOut)
{
    Place(Aircraft);
    GetIn();
    EXPECT_TRUE(Bean<IAircraftView>().IsActive());
    Climb(1.0f, 6.0f);
    EXPECT_LT(Height(), 1.0f);
    Drive(-1.0f, 4.0f);
    EXPECT_GT(Height(), 15.0f);
    Drive(0.0f, 1.0f);
    PressInteract();
    EXPECT_TRUE(IsOnFoot());
    EXPECT_GT(Player().GetPlayerVelocity().z, 10.0f) << "he flies on as fast";
    world.Run(12.0f);
    EXPECT_LT(Height(), 1.0f);
    EXPECT_TRUE(Player().IsAlive());
}

TEST_F(SpecialVehicleActorsTest, TheWeaponInHandIsHiddenWhereItIsOfNoUse)
{
    const SceneObject& weapon = *Scenes::FindObject("Hud/Game/Safe/Weapon");
    Place(Aircraft);
    EXPECT_TRUE(weapon.IsActive()) << "a pistol, which is of use in cars";
    GetIn();
    EXPECT_FALSE(weapon.IsActive());
}

TEST_F(SpecialVehicleActorsTest, WalksOnAfterAnyMishaps)
{
    const char* vehicles[] = {Tank, Helicopter, Aircraft};
    for (int course = 0; course < 12; ++course)
    {
        SCOPED_TRACE(course);
        RandomGenerator random(course);
        const Vector3 place{static_cast<float>(course) * 25.0f - 150.0f, 0, 0};
        Player().TeleportPlayer(place, {}, true);
        world.Run(0.3f);
        const int id = Place(vehicles[course % 3], place);
        Hold(InputType::VerticalHelicopter, random.Range(0.0f, 1.0f));
        SufferMishaps(id, random);
        Hold(InputType::VerticalHelicopter, 0.0f);
        for (const IView* view :
             std::initializer_list<const IView*>{&Bean<ITankView>(), &Bean<IAirView>(), &Bean<IAircraftView>()})
            EXPECT_FALSE(view->IsActive());
    }
}

TEST_F(SpecialVehicleActorsTest, NoVehicleIsLostWhenThePlayerDiesInIt)
{
    float x = -100.0f;
    for (const char* vehicle : {Tank, Helicopter, Aircraft})
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({x += 50.0f, 0, 0}, {}, true);
        world.Run(0.3f);
        const int id = Place(vehicle, {x, 0, 0});
        GetIn();
        Player().CallDie();
        PressInteract();
        EXPECT_FALSE(IsParked(id)) << "the dead don't get out";
        RunUntil([this] { return Player().IsAlive(); });
        EXPECT_TRUE(IsOnFoot());
        EXPECT_TRUE(IsParked(id));
        EXPECT_EQ(Player().GetPlayerTransform().Parent(), nullptr);
    }
}

TEST_F(SpecialVehicleActorsTest, DrivesAndFliesWithoutAllocating)
{
    float x = -150.0f;
    for (const char* vehicle : {Tank, Helicopter, Aircraft})
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({x += 50.0f, 0, 0}, {}, true);
        world.Run(0.3f);
        Place(vehicle, {x, 0, 0});
        GetIn();
        Hold(InputType::VerticalHelicopter, 1.0f);
        Drive(0.5f, 5.0f);
        // Some services do something now and then; the frames between ask for nothing.
        int allocations = std::numeric_limits<int>::max();
        for (int i = 0; i < 5; ++i)
        {
            const AllocationCount count;
            world.Run(0.2f);
            allocations = std::min(allocations, count.Get());
        }
        EXPECT_EQ(allocations, 0);
        Hold(InputType::VerticalHelicopter, 0.0f);
        Drive(0.0f, 0.0f);
        PressInteract();
        RunUntil([this] { return IsOnFoot(); });
    }
}

TEST_F(SpecialVehicleActorsTest, TheMissionMayEndInTheMiddle)
{
    for (const char* vehicle : {Tank, Helicopter, Aircraft})
    {
        Place(vehicle);
        GetIn();
        const int money = Bean<IStorageManager>().Money();
        Bean<IVehicleDeliveryManager>().OrderVehicle(vehicle);
        auto& modes = GlobalContext::Instance().GetBean<IGameModeManager>();
        modes.RunGameMode(modes.CurrentGameMode() == GameModeType::Tutorial ? GameModeType::GlobalGame
                                                                            : GameModeType::Tutorial);
        world.Run(2.0f);
        RunUntil([] { return Time::Scale() > 0.0f; });
        world.Run(0.5f);
        EXPECT_TRUE(IsOnFoot());
        EXPECT_TRUE(Bean<IVehicleDeliveryManager>().IsCanOderVehicle());
        EXPECT_GT(Bean<IStorageManager>().Money(), money) << "what never came down is paid back";
    }
}

TEST_F(SpecialVehicleActorsTest, OrderedVehiclesComeDownAndCanBeDriven)
{
    auto& delivery = Bean<IVehicleDeliveryManager>();
    delivery.OrderVehicle("Vehicle/Car/Cadilo");
    EXPECT_FALSE(delivery.IsCanOderVehicle()) << "one at a time";
    world.Run(1.0f);
    RunUntil([&] { return delivery.IsCanOderVehicle(); });
    world.Run(2.0f);
    EXPECT_TRUE(Bean<ITrafficManager>().GetParkedCarsForBoarding().empty()) << "passers-by leave it alone";
    GoToNearest(1.6f);
    GetIn();
    Drive(1.0f, 3.0f);
    EXPECT_GT(Speed(), 8.0f);
    Drive(-1.0f, 1.0f);
    Drive(0.0f, 3.0f);
    PressInteract();
    RunUntil([this] { return IsOnFoot(); });
    Player().TeleportPlayer({-60, 0, 0}, {}, true);

    delivery.OrderVehicle(Tank);
    world.Run(8.0f);
    EXPECT_FALSE(delivery.IsCanOderVehicle()) << "two are about";
    GoToNearest(2.35f);
    GetIn();
    EXPECT_TRUE(Bean<ITankView>().IsActive());
}

TEST_F(SpecialVehicleActorsTest, OrderedTanksComeDownBesideLamps)
{
    std::vector<const RoadPoint*> places;
    Bean<ITrafficManager>().GetActiveParkingRoadPoints(places);
    ASSERT_FALSE(places.empty());
    const auto distance = [this](const RoadPoint* place)
    { return Distance(place->point, Player().GetPlayerPosition()); };
    const RoadPoint& nearest = **std::ranges::min_element(places, {}, distance);

    // On the pavement it is in nobody's way, over the road it is.
    for (const float aside : {2.2f, -2.0f})
    {
        SceneObject& lamp = SceneObject::Create("Lamp");
        lamp.SetPosition(nearest.point + nearest.rotation * Vector3{aside, 3.0f, 0.0f});
        lamp.Add<BoxCollider>().SetSize({0.3f, 6.0f, 0.3f});
        auto& delivery = Bean<IVehicleDeliveryManager>();
        delivery.OrderVehicle(Tank);
        RunUntil([&] { return delivery.IsCanOderVehicle(); });
        world.Run(1.0f);
        int id = Bean<IRuntimeGeneratorID>().GetUniqueID();
        while (id > 0 && !IsParked(id))
            --id;
        Vector3 position;
        Quaternion rotation;
        ASSERT_TRUE(Bean<ISpecialVehicleManager>().GetVehiclePositionAndRotation(id, position, rotation));
        EXPECT_GT(rotation.Up().y, 0.95f);
        EXPECT_EQ(Distance(position, nearest.point) < 6.0f, aside > 0.0f);
        Bean<ISpecialVehicleManager>().ForcedRemoveObjectByID(id);
        world.Run(0.5f);
    }
}

TEST_F(SpecialVehicleActorsTest, OrderedAircraftComeDownWhereTheyCanTakeOff)
{
    const Vector3 place{400, 0, 400};
    Player().TeleportPlayer(place, {}, true);
    for (const Vector3& side : {Vector3::Forward, Vector3::Right, -Vector3::Forward})
    {
        SceneObject& house = SceneObject::Create("House");
        house.SetPose(place + side * 30.0f, Quaternion::LookRotation(side));
        house.Add<BoxCollider>().SetSize({60.0f, 40.0f, 2.0f});
    }
    auto& delivery = Bean<IVehicleDeliveryManager>();
    delivery.OrderVehicle(Aircraft);
    RunUntil([&] { return delivery.IsCanOderVehicle(); });
    world.Run(1.0f);
    GoToNearest(2.35f);
    GetIn();
    Climb(1.0f, 3.0f);
    Drive(-1.0f, 3.0f);
    EXPECT_GT(Height(), 10.0f);
}

// From the air where the land ends it would never come down.
TEST_F(SpecialVehicleActorsTest, OrderedVehiclesFallOnTheLand)
{
    Player().TeleportPlayer({400, 0, 400}, {}, true);
    world.Run(0.5f);
    SceneObject& end = SceneObject::Create("End"); // to his left, and over all roads
    end.SetLayer(Layers::Find("Ends"));
    end.SetPosition({-52, 50, 0});
    end.Add<BoxCollider>().SetSize({900, 100, 900});
    SceneObject& lamp = SceneObject::Create("Lamp"); // to his right
    lamp.SetPosition({405, 3, 400});
    lamp.Add<BoxCollider>().SetSize({0.3f, 6.0f, 0.3f});
    Bean<IVehicleDeliveryManager>().OrderVehicle(Aircraft);
    EXPECT_GT(Scenes::FindComponent<DeliveryVehiclePresenter>()->GetPosition().x, 403.0f);
}
