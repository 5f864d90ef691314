#include "Mission/CarAutopilot/CarAutopilotController.h"

#include "Engine/Data/Templates.h"
#include "Engine/Objects/Layers.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/AllocationCount.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

#include <optional>

namespace
{
// Holds a car and steps its driver, as the owner of AI cars does.
class AutopilotStepper final : public Component
{
public:
    void PhysicsStep() override
    {
        const AllocationCount allocations;
        autopilot->FixedUpdateProcess(vehicle->Motion().groundedWheels >= 2, isFrozen);
        allocated += allocations.Get();
        vehicle->FixedUpdateProcess();
        if (watch)
            watch();
    }

    CarAutopilotController* autopilot = nullptr;
    CarVehicleParent* vehicle = nullptr;
    bool isFrozen = false;
    std::function<void()> watch;
    int allocated = 0;
};
const ComponentClass<AutopilotStepper> stepperClass{"AutopilotStepper"};

// An AI driver on a wide level ground, at the origin, looking along z.
class CarAutopilotControllerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StartServices(R"("PoolManager", "UniversalDialer")");
        const LayerMask ground = Layers::Mask({"Terrain"});
        VehicleGlobalControlManager::SetMasks(ground, ground);
        SceneObject& floor = SceneObject::Create("Ground");
        floor.SetLayer(Layers::Find("Terrain"));
        floor.SetPosition({0.0f, -0.5f, 0.0f});
        floor.Add<BoxCollider>().SetSize({2000.0f, 1.0f, 2000.0f});
        info.mass = 1350.0f;
        info.vehicleDimensions = {1.8f, 1.45f, 4.5f};
    }

    void Make(float speedLimit = -1.0f, const std::string& model = "Sedan")
    {
        SceneObject& object = SceneObject::Copy(Templates::Get("Vehicles/ComplexCar"));
        object.SetPosition({0.0f, 0.05f, 0.0f});
        object.SetActive(true);
        presenter = object.Get<IComplexCarPresenter>();
        presenter->Setup(GlobalContext::Instance(), Templates::Get("Vehicles/Models/" + model), {}, info.mass, 1, 0.0f);
        autopilot.emplace(*presenter, info, speedLimit);
        stepper = &object.Add<AutopilotStepper>();
        stepper->autopilot = &*autopilot;
        stepper->vehicle = presenter->GetCarVehicle();
        world.Run(1.0f);
    }

    void Go(std::vector<Vector3> points, float seconds)
    {
        autopilot->SetWayPoints(points);
        world.Run(seconds);
    }

    static void Wall(const Vector3& position, const Vector3& size)
    {
        SceneObject& wall = SceneObject::Create("Wall");
        wall.SetPosition(position);
        wall.Add<BoxCollider>().SetSize(size);
    }

    Vector3 Position() const { return presenter->GetPosition(); }
    float Speed() const { return presenter->GetCarVehicle()->Motion().localVelocity.z; }
    const DriveInputs& Inputs() const { return presenter->GetCarVehicle()->Inputs(); }

    CarInfo info;
    IComplexCarPresenter* presenter = nullptr;
    std::optional<CarAutopilotController> autopilot;
    AutopilotStepper* stepper = nullptr;
};
}

TEST_F(CarAutopilotControllerTest, DrivesAlongItsWayAndStops)
{
    Make();
    EXPECT_TRUE(autopilot->LastWaypointReached());
    Go({{0, 0, 60}, {40, 0, 90}}, 4.0f);
    EXPECT_FALSE(autopilot->LastWaypointReached());
    EXPECT_GT(Speed(), 8.0f);
    EXPECT_LE(Speed(), 10.01f);
    world.Run(14.0f);
    EXPECT_TRUE(autopilot->LastWaypointReached());
    EXPECT_LT(Distance(Position(), {40, 0, 90}), 12.0f);
    EXPECT_LT(std::abs(Speed()), 0.1f);
    EXPECT_EQ(Inputs().ebrake, 1.0f);
    EXPECT_EQ(stepper->allocated, 0);
}

TEST_F(CarAutopilotControllerTest, BrakesBeforeABendAndTakesItOnTheRoad)
{
    Make(25.0f);
    float fastest = 0.0f;
    float farthest = 0.0f;
    stepper->watch = [&]
    {
        fastest = std::max(fastest, Speed());
        farthest = std::max(farthest, Position().z);
    };
    Go({{0, 0, 140}, {2, 0, 147}, {9, 0, 149}, {23, 0, 149}, {100, 0, 149}}, 20.0f);
    EXPECT_GT(fastest, 17.0f);
    EXPECT_LT(farthest, 151.5f);
    EXPECT_GT(Position().x, 60.0f);
    EXPECT_EQ(stepper->allocated, 0);
}

TEST_F(CarAutopilotControllerTest, RidesABicycle)
{
    info.mass = 85.0f;
    info.vehicleDimensions = {0.6f, 1.1f, 1.8f};
    Make(-1.0f, "Bicycle");
    Go({{0, 0, 40}, {30, 0, 60}}, 20.0f);
    EXPECT_TRUE(autopilot->LastWaypointReached());
}

TEST_F(CarAutopilotControllerTest, CreepsRoundWhenItsWayLiesBehind)
{
    Make();
    Go({{3, 0, -60}}, 1.0f);
    EXPECT_EQ(Inputs().steer, 1.0f);
    world.Run(2.0f);
    EXPECT_NEAR(Speed(), 3.0f, 0.5f);
    world.Run(17.0f);
    EXPECT_TRUE(autopilot->LastWaypointReached());
}

// Its way was worked out a moment ago, and begins where it was then.
TEST_F(CarAutopilotControllerTest, DoesNotTurnBackForWhatItPassed)
{
    Make(15.0f);
    Go({{0, 0, 200}}, 4.0f);
    const float fast = Speed();
    EXPECT_GT(fast, 8.0f);
    const float z = Position().z;
    Go({{0, 0, z - 6.0f}, {0, 0, z + 200.0f}}, 0.5f);
    EXPECT_GT(Speed(), fast - 1.0f);
}

// A frozen car neither drives nor steers, but what it waits for goes on.
TEST_F(CarAutopilotControllerTest, ReachesANearPointByWaiting)
{
    Make();
    stepper->isFrozen = true;
    for (const auto& [distance, isReached] : {std::pair{5.0f, true}, {9.5f, true}, {13.0f, false}})
    {
        const Vector3 place = presenter->GetWayPointSensorTransform()->Position() + Vector3::Right * distance;
        Go({place}, 2.8f);
        EXPECT_FALSE(autopilot->LastWaypointReached()) << distance;
        world.Run(0.4f);
        EXPECT_EQ(autopilot->LastWaypointReached(), isReached) << distance;
    }
    EXPECT_EQ(Inputs().steer, 0.0f);
    EXPECT_GT(autopilot->TotalStackedTime(), 2.5f);
    autopilot->StopMoveClearPath();
    EXPECT_EQ(autopilot->TotalStackedTime(), 0.0f);
}

TEST_F(CarAutopilotControllerTest, SwervesRoundWhatStandsInItsLane)
{
    Make();
    Wall({0.7f, 1.0f, 40.0f}, {1.6f, 2.0f, 4.0f});
    Wall({-0.7f, 1.0f, 80.0f}, {1.6f, 2.0f, 4.0f});
    Go({{0, 0, 120}}, 20.0f);
    EXPECT_TRUE(autopilot->LastWaypointReached());
}

TEST_F(CarAutopilotControllerTest, BacksOutWhereItIsStuck)
{
    Make();
    Wall({0.0f, 1.0f, 8.0f}, {7.0f, 2.0f, 0.5f});
    bool reversed = false;
    float longest = 0.0f;
    stepper->watch = [&]
    {
        reversed |= Speed() < -1.0f;
        longest = std::max(longest, autopilot->TotalStackedTime());
    };
    Go({{0, 0, 60}}, 60.0f);
    EXPECT_TRUE(reversed);
    EXPECT_LT(longest, 5.0f);
    EXPECT_TRUE(autopilot->LastWaypointReached());
}

// For a moment only, and over the way.
TEST_F(CarAutopilotControllerTest, TurnsByHand)
{
    Make();
    autopilot->TakeWheel(1.0f, -1.0f);
    world.Run(0.05f);
    EXPECT_EQ(Inputs().steer, -1.0f);
    EXPECT_EQ(Inputs().accel, 1.0f);
    world.Run(0.2f);
    EXPECT_EQ(Inputs().steer, 0.0f);
    EXPECT_EQ(Inputs().ebrake, 1.0f);
}
