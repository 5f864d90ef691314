#include "Engine/Data/Templates.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Testing/AllocationCount.h"
#include "Engine/Testing/WorldTest.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"
#include "Mission/VehicleControl/VehicleGlobalControlManager.h"

#include <functional>

namespace
{
// Flies by script.
class Pilot final : public Component
{
public:
    void PhysicsStep() override
    {
        if (fly)
            fly();
    }

    std::function<void()> fly;
};
const ComponentClass<Pilot> pilotClass{"TestPilot"};

class FlightTest : public WorldTest
{
protected:
    FlightTest()
    {
        constexpr LayerMask defaultLayer{1};
        VehicleGlobalControlManager::SetMasks(defaultLayer, defaultLayer);
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetPosition({0.0f, -0.5f, 0.0f});
        ground.Add<BoxCollider>().SetSize({4000.0f, 1.0f, 4000.0f});
    }

    // With the body of its kind, ready to go.
    template <class Vehicle>
    Vehicle& Make(const std::string& kind)
    {
        SceneObject& object = SceneObject::Copy(Templates::Get("Vehicles/Complex" + kind));
        body = object.Get<Rigidbody>();
        body->SetMass(1500.0f);
        SceneObject& model = SceneObject::Copy(Templates::Get("Vehicles/Models/" + kind), &object);
        model.Find("SimpleBody")->SetActive(false);
        model.Find("ComplexBody")->SetActive(true);
        object.SetActive(true);
        auto& vehicle = *model.Get<Vehicle>();
        vehicle.SetupVehicle(body);
        pilot = &SceneObject::Create("Pilot").Add<Pilot>();
        return vehicle;
    }

    // The sticks stay where they are, and the view looks down on it along z.
    void Fly(HelicopterVehicleParent& helicopter, float x, float y, float z, float seconds)
    {
        pilot->fly = [&, x, y, z]
        {
            const AllocationCount allocations;
            helicopter.SetInput({x, y, z, isAiming ? aim : Position() + Vector3{0.0f, 6.0f, -12.0f}});
            helicopter.FixedUpdateProcess();
            allocated += allocations.Get();
        };
        world.Run(seconds);
    }

    void Fly(AircraftVehicleParent& aircraft, float x, float throttle, float z, float seconds)
    {
        pilot->fly = [&, x, throttle, z]
        {
            const AllocationCount allocations;
            aircraft.SetInput(x, throttle, z);
            aircraft.FixedUpdateProcess();
            allocated += allocations.Get();
        };
        world.Run(seconds);
    }

    Vector3 Position() const { return body->Object().Position(); }
    float Pitch() const { return AircraftVehicleParent::CutAngle(body->Object().EulerAngles().x); }

    Rigidbody* body = nullptr;
    Pilot* pilot = nullptr;
    Vector3 aim;
    bool isAiming = false;
    int allocated = 0;
};
}

TEST_F(FlightTest, HelicoptersStartRiseHoverAndFallWithoutEngine)
{
    auto& helicopter = Make<HelicopterVehicleParent>("Helicopter");
    helicopter.UpdateMoveParameters(0.0f);
    helicopter.engineOn = true;
    Fly(helicopter, 0.0f, 1.0f, 0.0f, 3.2f);
    EXPECT_FALSE(helicopter.CanFly());
    EXPECT_LT(Position().y, 0.2f);

    Fly(helicopter, 0.0f, 1.0f, 0.0f, 3.0f);
    EXPECT_TRUE(helicopter.CanFly());
    EXPECT_GT(Position().y, 10.0f);
    EXPECT_GT(helicopter.engineForce, 14.0f);

    // Let go of the stick and it hangs there.
    Fly(helicopter, 0.0f, 0.0f, 0.0f, 8.0f);
    const float height = Position().y;
    Fly(helicopter, 0.0f, 0.0f, 0.0f, 2.0f);
    EXPECT_NEAR(Position().y, height, 0.3f);

    // There is a ceiling.
    Fly(helicopter, 0.0f, 1.0f, 0.0f, 12.0f);
    EXPECT_GT(Position().y, 60.0f);
    const float ceiling = Position().y;
    Fly(helicopter, 0.0f, 1.0f, 0.0f, 4.0f);
    EXPECT_NEAR(Position().y, ceiling, 2.0f);

    helicopter.engineOn = false;
    Fly(helicopter, 0.0f, 1.0f, 0.0f, 20.0f);
    EXPECT_LT(Position().y, 1.0f);
    EXPECT_EQ(allocated, 0);
}

TEST_F(FlightTest, HelicoptersGoWhereTheSticksPushAndLeanThatWay)
{
    auto& helicopter = Make<HelicopterVehicleParent>("Helicopter");
    helicopter.UpdateMoveParameters(0.0f);
    body->Object().SetPosition({0.0f, 30.0f, 0.0f});
    helicopter.engineOn = true;
    helicopter.engineForce = 10.0f;
    Fly(helicopter, 0.0f, 0.0f, 1.0f, 3.0f);
    EXPECT_GT(Position().z, 25.0f);
    EXPECT_GT(Pitch(), 10.0f) << "the nose goes down";
    EXPECT_NEAR(Position().y, 30.0f, 0.5f);

    Fly(helicopter, 1.0f, 0.0f, 0.0f, 3.0f);
    EXPECT_GT(Position().x, 25.0f);
    EXPECT_LT(body->Object().Right().y, -0.2f) << "the right side goes down";

    // Whatever way it leans, the nose stays where the view looks.
    for (int degrees = 0; degrees < 360; degrees += 45)
    {
        const Vector3 stick = Quaternion::Euler(0.0f, static_cast<float>(degrees), 0.0f).Forward();
        Fly(helicopter, stick.x, 0.0f, stick.z, 4.0f);
        EXPECT_LT(Angle(body->Object().Forward().Flat(), Vector3::Forward), 1.0f) << degrees;
        EXPECT_LT(std::abs(body->AngularVelocity().y), 0.02f) << degrees;
    }

    // The tail comes round to the camera and stays there, also from right before the nose.
    for (const Vector3& side : {Vector3::Right, -Vector3::Right, Vector3::Forward, -Vector3::Forward, Vector3::Forward})
    {
        isAiming = true;
        aim = Position() + side * 12.0f;
        Fly(helicopter, 0.0f, 0.0f, 0.0f, 4.0f);
        const float angle =
            Angle(body->Object().Forward().Flat(), Position() - aim.Flat() - Vector3::Up * Position().y);
        EXPECT_LT(angle, 2.0f);
        EXPECT_LT(body->AngularVelocity().Length(), 0.05f);
    }

    // It follows the camera round without trembling.
    for (int i = 0; i < 50; ++i)
    {
        aim = Position() + Quaternion::Euler(0.0f, static_cast<float>(i), 0.0f) * Vector3::Forward * 12.0f;
        Fly(helicopter, 0.0f, 0.0f, 0.0f, 0.02f);
        if (i > 25)
        {
            EXPECT_NEAR(body->AngularVelocity().y * RadiansToDegrees, 50.0f, 15.0f);
        }
    }
}

TEST_F(FlightTest, HelicoptersFromThePoolForgetTheirLastFlight)
{
    auto& helicopter = Make<HelicopterVehicleParent>("Helicopter");
    helicopter.engineOn = true;
    helicopter.engineForce = 10.0f;
    Fly(helicopter, 1.0f, 1.0f, 1.0f, 2.0f);
    helicopter.SetupVehicle(body);
    EXPECT_FALSE(helicopter.IsEngineReady());
    helicopter.engineOn = true;
    Fly(helicopter, 0.0f, 0.0f, 0.0f, 0.1f);
    EXPECT_FALSE(helicopter.CanFly());
    EXPECT_TRUE(body->UsesGravity());
}

TEST_F(FlightTest, AircraftTakeOffTurnGlideAndLand)
{
    auto& aircraft = Make<AircraftVehicleParent>("Aircraft");
    aircraft.SetMoveValues(110.0f);
    Fly(aircraft, 0.0f, 0.0f, 0.0f, 2.0f);
    allocated = 0; // the simulation has taken it in
    EXPECT_LT(body->Velocity().Length(), 0.1f);
    EXPECT_NEAR(Position().y, 0.0f, 0.1f);

    // Along the ground, then up
    Fly(aircraft, 0.0f, 1.0f, 0.0f, 6.0f);
    EXPECT_GT(aircraft.engineForce, 10.0f);
    EXPECT_LT(Position().y, 0.3f);
    EXPECT_NEAR(Position().x, 0.0f, 1.0f);
    Fly(aircraft, 0.0f, 1.0f, -1.0f, 5.0f);
    EXPECT_GT(Position().y, 12.0f);
    EXPECT_FALSE(aircraft.IsOnGround());

    // To the right, by leaning
    Fly(aircraft, 1.0f, 1.0f, 0.0f, 4.0f);
    EXPECT_GT(body->Object().Forward().x, 0.6f);
    EXPECT_LT(body->Object().Right().y, -0.2f);

    // It levels out by itself, and holds half its speed without throttle.
    Fly(aircraft, 0.0f, 0.0f, 0.0f, 8.0f);
    EXPECT_NEAR(Pitch(), 0.0f, 1.0f);
    EXPECT_NEAR(aircraft.engineForce, 15.3f, 1.0f);

    // Down to the ground, gently, and stop
    pilot->fly = [&]
    {
        const float sinking = std::clamp((Position().y - 1.5f) * 2.0f, 1.0f, 12.0f);
        aircraft.SetInput(0.0f, aircraft.engineForce > 1.0f ? -1.0f : 0.0f,
                          std::clamp((sinking - Pitch()) * 0.5f, -1.0f, 1.0f));
        aircraft.FixedUpdateProcess();
    };
    world.Run(25.0f);
    EXPECT_LT(Position().y, 0.3f);
    EXPECT_LT(std::abs(aircraft.engineForce), 4.0f);
    EXPECT_GT(body->Object().Up().y, 0.98f);
    EXPECT_EQ(allocated, 0);
}

// Nothing is to be seen there. In the corner it has the least room.
TEST_F(FlightTest, AircraftTurnBackWhereTheLandEnds)
{
    SceneObject& ends = SceneObject::Create("Ends");
    ends.SetLayer(Layers::Find("Ends"));
    for (const Vector3& middle : {Vector3{0.0f, 100.0f, 510.0f}, Vector3{510.0f, 100.0f, 0.0f}})
    {
        auto& end = ends.Add<BoxCollider>();
        end.SetCentre(middle);
        end.SetSize({middle.x > 0.0f ? 20.0f : 1000.0f, 600.0f, middle.z > 0.0f ? 20.0f : 1000.0f});
    }
    auto& aircraft = Make<AircraftVehicleParent>("Aircraft");
    aircraft.SetMoveValues(130.0f);
    for (const Vector3& start : {Vector3{0.0f, 100.0f, 200.0f}, Vector3{250.0f, 100.0f, 250.0f}})
        for (const float heading : {-60.0f, 0.0f, 30.0f, 45.0f, 80.0f})
            for (const float stick : {-1.0f, 0.0f, 1.0f})
            {
                const Quaternion way = Quaternion::Euler(0.0f, heading, 0.0f);
                body->Object().SetPosition(start);
                body->Object().SetRotation(way);
                body->SetVelocity(way * Vector3::Forward * 36.0f);
                aircraft.SetEulerAngles({0.0f, heading, 0.0f});
                float room = 500.0f;
                for (int seconds = 0; seconds < 40; ++seconds)
                {
                    Fly(aircraft, stick, 1.0f, 0.0f, 1.0f);
                    EXPECT_LT(stick * body->Object().Right().y, 0.05f) << "it leans to the side of the stick";
                    room = std::min({room, 500.0f - Position().x, 500.0f - Position().z});
                }
                EXPECT_GT(room, 20.0f) << start.x << " to " << heading << ", stick " << stick;
                EXPECT_GT(Position().y, 80.0f);
            }
}

TEST_F(FlightTest, WhoeverPutsAnAircraftElsewhereDoesNotMakeItFly)
{
    auto& aircraft = Make<AircraftVehicleParent>("Aircraft");
    Fly(aircraft, 0.0f, 0.0f, 0.0f, 1.0f);
    body->Object().SetPosition({300.0f, 0.1f, 300.0f});
    body->SetVelocity({0.0f, 0.0f, 0.5f});
    Fly(aircraft, 0.0f, 0.0f, 0.0f, 0.1f);
    EXPECT_LT(body->Velocity().Length(), 1.0f);
    EXPECT_LT(body->AngularVelocity().Length(), 0.5f);
}
