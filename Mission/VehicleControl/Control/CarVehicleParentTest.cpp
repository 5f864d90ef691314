#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include "Common/Database/Database.h"
#include "Engine/Data/Templates.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

#include <functional>

namespace
{
// Drives by script.
class Driver final : public Component
{
public:
    void PhysicsStep() override
    {
        if (drive)
            drive(*vehicle);
        const AllocationCount allocations;
        vehicle->FixedUpdateProcess();
        allocated += allocations.Get();
    }

    CarVehicleParent* vehicle = nullptr;
    std::function<void(CarVehicleParent&)> drive;
    int allocated = 0;
};
const ComponentClass<Driver> driverClass{"TestDriver"};

class DrivingTest : public WorldTest
{
protected:
    DrivingTest()
    {
        constexpr LayerMask defaultLayer{1};
        VehicleGlobalControlManager::SetMasks(defaultLayer, defaultLayer);
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetPosition({0.0f, -0.5f, 0.0f});
        ground.Add<BoxCollider>().SetSize({4000.0f, 1.0f, 4000.0f});
    }

    // With its body, ready to go.
    CarVehicleParent& Make(const std::string& model, float mass = 1300.0f, const Vector3& position = {0, 0.1f, 0})
    {
        return Make(Templates::Get("Vehicles/Models/" + model), mass, position);
    }

    CarVehicleParent& Make(const SceneObject& model, float mass, const Vector3& position)
    {
        SceneObject& object = SceneObject::Create("Vehicle");
        object.SetPosition(position);
        auto& body = object.Add<Rigidbody>();
        body.SetMass(mass);
        SceneObject& copy = SceneObject::Copy(model, &object);
        copy.Find("SimpleBody")->SetActive(false);
        copy.Find("ComplexBody")->SetActive(true);
        auto& vehicle = *copy.Get<CarVehicleParent>();
        vehicle.SetupVehicle(&body);
        driver = &object.Add<Driver>();
        driver->vehicle = &vehicle;
        return vehicle;
    }

    void Drive(std::function<void(CarVehicleParent&)> drive, float seconds)
    {
        driver->drive = std::move(drive);
        world.Run(seconds);
    }

    Driver* driver = nullptr;
};
}

class EveryVehicleTest : public DrivingTest, public testing::WithParamInterface<const char*>
{
};
INSTANTIATE_TEST_SUITE_P(Models, EveryVehicleTest,
                         testing::Values("Sedan", "Hatchback", "Sport", "Taxi", "Police", "Van", "Truck", "Motorbike",
                                         "Bicycle", "Tank", "Pickup", "Estate", "Muscle", "Interceptor", "Jeep",
                                         "Coupe", "OldTimer", "Ambulance", "RampTruck", "Chopper", "Scooter"));

TEST_P(EveryVehicleTest, StandsDrivesTurnsAndStops)
{
    CarVehicleParent& vehicle = Make(GetParam());
    const DriveMotion& motion = vehicle.Motion();
    Drive([](auto& v) { v.SetAccel(0.0f, true); }, 3.0f);
    EXPECT_EQ(motion.groundedWheels, static_cast<int>(vehicle.Suspensions().size()));
    EXPECT_LT(motion.velMag, 0.05f);
    EXPECT_NEAR(motion.position.y, 0.0f, 0.08f);

    Drive([](auto& v) { v.SetPedals(1.0f), v.SetAccel(1.0f, false); }, 5.0f);
    EXPECT_GT(motion.localVelocity.z, 5.0f);
    EXPECT_NEAR(motion.position.x, 0.0f, 0.5f);

    Drive([](auto& v) { v.SetPedals(1.0f), v.SetAccel(0.5f, false), v.SetSteer(0.5f), v.SetRoll(0.5f); }, 3.0f);
    EXPECT_GT(motion.localAngularVel.y, 0.05f) << "turns to the right";
    EXPECT_GT(motion.upDot, 0.6f);

    Drive([](auto& v) { v.SetPedals(0.0f), v.SetSteer(0.0f), v.SetRoll(0.0f), v.SetAccel(0.0f, true); }, 7.0f);
    EXPECT_LT(motion.velMag, 0.5f);
    EXPECT_GT(motion.upDot, 0.95f);
}

// Round a street corner, with gas, without, or with the brake, and on with gas: before its end, too, when it gets slow.
TEST_P(EveryVehicleTest, EndsABendWhereTheSteeringIsLetGo)
{
    constexpr float letGo = 85.0f;  // degrees, of the street's 90
    constexpr float slowest = 8.0f; // metres a second
    for (const float speed : {10.0f, 15.0f, 20.0f})
        for (const float pedals : {1.0f, 0.0f, -1.0f})
            for (const float side : {1.0f, -1.0f})
            {
                SCOPED_TRACE(testing::Message() << speed << " m/s, pedals " << pedals << ", side " << side);
                CarVehicleParent& vehicle = Make(GetParam());
                const DriveMotion& motion = vehicle.Motion();
                for (int tries = 0; motion.localVelocity.z < speed && tries < 100; ++tries)
                    Drive([](auto& v) { v.SetPedals(1.0f), v.SetAccel(1.0f, false); }, 0.1f);

                float heading = 0.0f, gas = pedals;
                bool steers = true;
                Drive(
                    [&](auto& v)
                    {
                        heading += side * motion.localAngularVel.y * Time::Step() * RadiansToDegrees;
                        steers = steers && heading < letGo;
                        if (!steers || motion.localVelocity.z < slowest)
                            gas = 1.0f;
                        const float steer = steers ? side : 0.0f;
                        v.SetPedals(gas), v.SetAccel(gas, gas < 0.0f), v.SetSteer(steer), v.SetRoll(steer);
                    },
                    12.0f);
                EXPECT_FALSE(steers);
                EXPECT_NEAR(heading, 96.0f, 16.0f);
                vehicle.Object().Parent()->DestroyNow();
            }
}

TEST_P(EveryVehicleTest, TakesKerbsAndLandsOnItsWheels)
{
    const auto put = [](const Vector3& place, float tilt, const Vector3& size)
    {
        SceneObject& object = SceneObject::Create("Obstacle");
        object.SetPose(place, Quaternion::Euler(-tilt, 0.0f, 0.0f));
        object.Add<BoxCollider>().SetSize(size);
    };
    put({0.0f, 0.075f, 100.0f}, 0.0f, {60.0f, 0.15f, 10.0f});
    put({0.0f, 0.0f, 150.0f}, 12.0f, {30.0f, 0.3f, 14.0f});

    CarVehicleParent& vehicle = Make(GetParam());
    const DriveMotion& motion = vehicle.Motion();
    float highest = 0.0f;
    Drive(
        [&](auto& v)
        {
            v.SetPedals(1.0f), v.SetAccel(motion.localVelocity.z < 10.0f ? 1.0f : 0.0f, false);
            highest = std::max(highest, motion.position.y);
        },
        25.0f);
    EXPECT_GT(highest, 1.3f);
    EXPECT_GT(motion.position.z, 190.0f);
    EXPECT_GT(motion.localVelocity.z, 9.0f);
    EXPECT_GT(motion.upDot, 0.99f);
    EXPECT_NEAR(motion.position.x, 0.0f, 1.0f);
}

TEST_P(EveryVehicleTest, GetsBackOnItsWheels)
{
    CarVehicleParent& vehicle = Make(GetParam());
    for (const auto& [pitch, roll] :
         {std::pair{0.0f, 95.0f}, {0.0f, 178.0f}, {0.0f, 265.0f}, {90.0f, 0.0f}, {-90.0f, 0.0f}})
    {
        vehicle.Object().Parent()->SetPose({0.0f, 3.0f, 0.0f}, Quaternion::Euler(pitch, 0.0f, roll));
        Drive([](auto& v) { v.SetAccel(0.0f, false); }, 9.0f);
        EXPECT_GT(vehicle.Motion().upDot, 0.95f) << "after it was turned by " << pitch << ", " << roll;
    }
}

// Else its rider wouldn't fall.
TEST_F(DrivingTest, ABicycleStopsAtOnceAtTheLowEdgeOfATruck)
{
    constexpr float fallsAt = 6.0f; // metres a second, about
    SceneObject& edge = SceneObject::Create("Edge");
    edge.SetPosition({0.0f, 1.5f, 12.0f});
    edge.Add<BoxCollider>().SetSize({7.0f, 2.0f, 2.0f});

    CarVehicleParent& vehicle = Make("Bicycle", 85.0f);
    Rigidbody& body = *vehicle.VehicleBody();
    for (float start = 8.0f; start < 10.0f; start += 0.1f)
    {
        vehicle.Object().Parent()->SetPose({0.0f, 0.05f, start - 6.0f}, {});
        body.SetVelocity({0.0f, 0.0f, start});
        float speed = start, hardest = 0.0f;
        Drive(
            [&](auto& v)
            {
                v.SetPedals(1.0f), v.SetAccel(1.0f, false);
                const float now = body.Velocity().z;
                hardest = std::max(hardest, std::exchange(speed, now) - now);
            },
            2.0f);
        EXPECT_GT(hardest, fallsAt) << "at " << start;
    }
}

TEST_F(DrivingTest, FliesOffARampTruck)
{
    for (const char* name : {"Hatchback", "Sport", "Motorbike"})
    {
        SCOPED_TRACE(name);
        SceneObject& truck = SceneObject::Copy(Templates::Get("Vehicles/Models/RampTruck"));
        truck.SetPosition({0.0f, 0.0f, 70.0f});
        CarVehicleParent& vehicle = Make(name);
        const DriveMotion& motion = vehicle.Motion();
        float highest = 0.0f;
        Drive(
            [&](auto& v)
            {
                v.SetAccel(motion.localVelocity.z < 16.0f ? 1.0f : 0.0f, false);
                highest = std::max(highest, motion.position.y);
            },
            13.0f);
        EXPECT_GT(highest, 3.0f);
        EXPECT_GT(motion.position.z, 85.0f);
        EXPECT_GT(motion.upDot, 0.9f);
        vehicle.Object().Parent()->DestroyNow();
        truck.DestroyNow();
    }
}

// Else the last level of the skill that lifts the limit would change nothing.
TEST_F(DrivingTest, ReachesItsHighestLimitWithABeginnersThrottle)
{
    constexpr float throttle = 0.75f;
    for (const VehicleInfo* info : Assets::Get<Database<VehicleInfo>>("Databases/Vehicles").GetEntities())
    {
        if (info->prototype == VehiclePrototype::Heli || info->prototype == VehiclePrototype::Aircraft)
            continue;
        CarVehicleParent& vehicle = Make(*info->model, info->mass, {0.0f, 0.1f, -1900.0f});
        Drive([&](auto& v) { v.SetPedals(throttle), v.SetAccel(throttle, false); }, 60.0f);
        const float speed = vehicle.Motion().localVelocity.z * 3.6f;
        EXPECT_GT(speed, Lerp(info->minSpeedLimit, info->maxSpeedLimit, 0.9f)) << info->GetName();
        vehicle.Object().Parent()->DestroyNow();
    }
}

TEST_F(DrivingTest, ShiftsByItselfForwardsAndBackwards)
{
    CarVehicleParent& vehicle = Make("Sedan");
    const DriveMotion& motion = vehicle.Motion();
    const int startGear = vehicle.GetCurrentGear();
    Drive([](auto& v) { v.SetAccel(1.0f, false); }, 8.0f);
    EXPECT_GE(vehicle.GetCurrentGear(), startGear + 2);
    EXPECT_GT(vehicle.GetTargetEnginePitch(), 0.3f);

    // The brake stops the car first, then drives it backwards.
    Drive([](auto& v) { v.SetAccel(-1.0f, v.Motion().localVelocity.z > 0.0f); }, 9.0f);
    EXPECT_EQ(vehicle.GetCurrentGear(), 0);
    EXPECT_LT(motion.localVelocity.z, -3.0f);
    EXPECT_TRUE(motion.reversing);

    Drive([](auto& v) { v.SetAccel(1.0f, false); }, 4.0f);
    EXPECT_GT(motion.localVelocity.z, 5.0f);
}

TEST_F(DrivingTest, BacksRoundABendWithoutSwingingRound)
{
    for (const float steer : {0.5f, 1.0f})
        for (const char* name : {"Sedan", "Hatchback", "Sport", "Van", "Truck"})
        {
            CarVehicleParent& vehicle = Make(name);
            Drive([&](auto& v) { v.SetAccel(-1.0f, false), v.SetSteer(steer); }, 12.0f);
            EXPECT_LT(vehicle.Motion().localVelocity.z, -10.0f) << name << ", steered " << steer;
            vehicle.Object().Parent()->DestroyNow();
        }
}

// Neither as on rails, nor into a spin.
TEST_F(DrivingTest, TurnsWhenItsBackIsHitAndDrivesOn)
{
    CarVehicleParent& vehicle = Make("Sedan");
    Drive([](auto& v) { v.SetPedals(1.0f), v.SetAccel(1.0f, false); }, 5.0f);
    Rigidbody& body = *vehicle.VehicleBody();
    body.SetAngularVelocity({0.0f, 3.5f, 0.0f});
    body.SetVelocity(body.Velocity() - Vector3::Right * 5.0f);

    float heading = 0.0f;
    Drive(
        [&](auto& v)
        {
            heading += vehicle.Motion().localAngularVel.y * Time::Step() * RadiansToDegrees;
            v.SetPedals(1.0f), v.SetAccel(1.0f, false);
        },
        4.0f);
    EXPECT_GT(heading, 8.0f);
    EXPECT_LT(heading, 45.0f);
    EXPECT_NEAR(vehicle.Motion().localAngularVel.y, 0.0f, 0.05f);
}

TEST_F(DrivingTest, RepeatsItselfWithoutAskingForMemory)
{
    // Accelerates, weaves and brakes.
    const auto ride = [&]
    {
        CarVehicleParent& vehicle = Make("Sport");
        int step = 0;
        std::vector<float> track;
        Drive(
            [&](CarVehicleParent& v)
            {
                ++step;
                v.SetAccel(step < 300 ? 1.0f : -1.0f, step >= 300);
                v.SetSteer(std::sin(static_cast<float>(step) * 0.02f));
                const Vector3& place = v.Motion().position;
                track.insert(track.end(), {place.x, place.y, place.z, static_cast<float>(v.GetCurrentGear())});
            },
            8.0f);
        EXPECT_EQ(driver->allocated, 0);
        vehicle.Object().Parent()->DestroyNow();
        return track;
    };
    const std::vector<float> first = ride();
    EXPECT_GT(std::ranges::max(first), 30.0f) << "gets somewhere";
    EXPECT_EQ(first, ride());
}

TEST_F(DrivingTest, KeepsTheHandBrakeWhileItStands)
{
    CarVehicleParent& vehicle = Make("Sedan");
    struct Case
    {
        float accel;
        bool parking;
        float speed;
        DriveInputs expected;
    };
    for (const Case& test : {Case{-0.005f, false, 3.0f, {0.0f, 0.0f, 0.0f, 1.0f}},
                             {-0.005f, false, 6.0f, {-0.005f, 0.0f, 0.0f, 0.0f}},
                             {-0.3f, false, 6.0f, {0.0f, 1.0f, 0.0f, 0.0f}},
                             {0.8f, true, 6.0f, {0.0f, 0.0f, 0.0f, 1.0f}}})
    {
        vehicle.VehicleBody()->SetVelocity({0.0f, 0.0f, test.speed});
        vehicle.FixedUpdateProcess();
        vehicle.SetAccel(test.accel, test.parking);
        EXPECT_EQ(vehicle.Inputs().accel, test.expected.accel);
        EXPECT_EQ(vehicle.Inputs().brake, test.expected.brake);
        EXPECT_EQ(vehicle.Inputs().ebrake, test.expected.ebrake);
    }

    vehicle.VehicleBody()->SetVelocity(Vector3::Zero);
    vehicle.FixedUpdateProcess();
    vehicle.SetEbrake(0.0f);
    EXPECT_EQ(vehicle.Inputs().ebrake, 1.0f);
}
