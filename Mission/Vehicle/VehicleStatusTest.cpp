#include "Mission/Vehicle/Car/CarStatus.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/Templates.h"
#include "Engine/Physics/Rigidbody.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

namespace
{
class VehicleStatusTest : public MissionTest
{
protected:
    VehicleStatusTest()
    {
        status.info = &Bean<IDatabaseManager>().GetInfo<CarInfo>("Vehicle/Car/Taxi");
        status.vehicleID = 7;
        status.lastWorldPosition = {20.0f, 0.2f, 5.0f};
    }

    // Of the template in Content/Vehicles/, with the model of the status.
    ICarPresenter& TakeView(const std::string& name)
    {
        auto& view = Bean<IPoolManager>().GetFromPool<ICarPresenter>(Templates::Get("Vehicles/" + name));
        view.Setup(SceneContext::Instance(), *status.info->model, {}, status.info->mass, status.vehicleID, 0.0f);
        status.RestoreData(view);
        return view;
    }

    void ReturnView(ICarPresenter& view)
    {
        status.SaveData(view);
        Bean<IPoolManager>().ReturnToPool(&view.GetRootGameObject());
    }

    CarStatus status;
};
}

TEST_F(VehicleStatusTest, CarriesTheStateOfAVehicleFromOneBodyToTheNext)
{
    ICarPresenter& driven = TakeView("ComplexCar");
    Rigidbody& body = dynamic_cast<IRigidBody&>(driven).GetRigidBody();
    body.SetVelocity({0.0f, 0.0f, 6.0f});
    driven.GetSeats()[0].Open(true);
    world.Run(0.2f);
    EXPECT_GT(driven.GetPosition().z, 5.9f);
    const float progress = driven.GetSeats()[0].GetCurrentAnimationProgress();
    EXPECT_GT(progress, 0.3f);
    const Vector3 place = driven.GetPosition();
    const Vector3 velocity = body.Velocity();
    ReturnView(driven);
    EXPECT_TRUE(driven.GetSeats().empty());
    EXPECT_EQ(driven.GetCarVehicle(), nullptr);

    // Without a body of its own the velocity waits in the record.
    ReturnView(TakeView("SimpleCar"));

    ICarPresenter& parked = TakeView("PhysicsCar");
    EXPECT_EQ(parked.GetPosition(), place);
    EXPECT_EQ(dynamic_cast<IRigidBody&>(parked).GetRigidBody().Velocity(), velocity);
    EXPECT_EQ(parked.GetSeats()[0].GetCurrentAnimationProgress(), progress);
    world.Run(0.5f);
    EXPECT_TRUE(parked.GetSeats()[0].IsOpen());
    EXPECT_FALSE(parked.GetSeats()[1].IsOpen());
    ReturnView(parked);
}

TEST_F(VehicleStatusTest, DoorsFollowOrdersAtOnceOrStepByStep)
{
    using enum VehicleSit::DoorState;
    struct Case
    {
        VehicleSit::DoorState before;
        bool opens;
        bool withAnimation;
        VehicleSit::DoorState after;
    };
    for (const Case& test : {Case{CLOSE, true, true, OPENPROCESS},
                             {CLOSEPROCESS, true, true, OPENPROCESS},
                             {OPEN, true, true, OPEN},
                             {OPENPROCESS, false, true, CLOSEPROCESS},
                             {OPENPROCESS, false, false, CLOSE},
                             {CLOSE, false, true, CLOSE},
                             {CLOSEPROCESS, true, false, OPEN}})
    {
        VehicleSit seat;
        seat.SetCurrentDoorState(test.before);
        test.opens ? seat.Open(test.withAnimation) : seat.Close(test.withAnimation);
        EXPECT_EQ(seat.GetCurrentDoorState(), test.after);
    }

    VehicleSit hole;
    hole.speedOpen = 0.0f;
    EXPECT_TRUE(hole.IsOpen());
    EXPECT_EQ(hole.GetCurrentDoorState(), OPEN);
}

TEST_F(VehicleStatusTest, DoorsHangAsTheRecordSaysWhoeverHadTheModelBefore)
{
    const auto angleOf = [](const ICarPresenter& view)
    { return Angle(view.GetSeats()[0].doorJoint->LocalRotation(), Quaternion::Identity); };
    ICarPresenter& left = TakeView("PhysicsCar");
    left.GetSeats()[0].Open(true);
    world.Run(0.5f);
    const float open = angleOf(left);
    EXPECT_GT(open, 30.0f);
    ReturnView(left);

    const CarStatus record = std::exchange(status, {});
    status.info = record.info;
    ICarPresenter& fresh = TakeView("PhysicsCar");
    world.Run(0.1f);
    EXPECT_NEAR(angleOf(fresh), 0.0f, 0.1f);
    ReturnView(fresh);

    status = record;
    ICarPresenter& again = TakeView("PhysicsCar");
    world.Run(0.1f);
    EXPECT_NEAR(angleOf(again), open, 0.1f);
    ReturnView(again);
}

TEST_F(VehicleStatusTest, FreeVehiclesCanBeTakenHoweverTheyLie)
{
    ICarPresenter& view = TakeView("PhysicsCar");
    const auto isPossible = [&]
    { return VehicleUtils::PossibleGetInInteract(view, Player().GetCurrentPlayerPresenter(), status); };
    EXPECT_TRUE(isPossible());
    view.SetRotation(Quaternion::Euler(0.0f, 0.0f, 90.0f));
    EXPECT_TRUE(isPossible()) << "it lies on its side";

    VehicleInfo locked;
    locked.playerCantUseVehicle = true;
    status.info = &locked;
    EXPECT_FALSE(isPossible());
}

TEST_F(VehicleStatusTest, AKickMovesAnythingAndNothingTooFar)
{
    for (const auto& [force, speed] : {std::pair{0.0f, 1.0f}, {2'800.0f, 2.0f}, {1e6f, 5.0f}})
    {
        status.lastVelocity = {};
        ICarPresenter& view = TakeView("PhysicsCar");
        Rigidbody& body = dynamic_cast<IRigidBody&>(view).GetRigidBody();
        body.SetUsesGravity(false);
        VehicleUtils::KickVehicle(body, force, body.WorldCentreOfMass(), Vector3::Up);
        world.RunFrame(0.02f);
        EXPECT_NEAR(body.Velocity().y, speed, 0.1f);
        body.SetUsesGravity(true);
        ReturnView(view);
    }
}
