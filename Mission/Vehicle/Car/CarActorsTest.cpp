#include "Common/Database/IDatabaseManager.h"
#include "Engine/Maths/Random.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Testing/Finger.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/CarUI/ICarUIController.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Pedestrian/IPedestrianManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Testing/DriverTest.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/AerostatAttacher/IAerostatAttacherManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"

#include <fmt/format.h>

namespace
{
constexpr const char* CarActorsSedan = "Vehicle/Car/Cadilo";

// The player stands at the left door of a car on a wide level ground.
class CarActorsTest : public DriverTest
{
protected:
    bool IsParked(int id) { return Bean<ITrafficManager>().IsContainsParentId(id); }

    // From standing, in metres a second. Gives up after 20 s.
    float SecondsTo(float speed)
    {
        Player().TeleportPlayer({0, 0.5f, -400}, {}, true);
        world.Run(1.0f);
        Hold(InputType::VerticalMove, 1.0f);
        float seconds = 0.0f;
        for (; seconds < 20.0f && Speed() < speed; seconds += 0.1f)
            world.Run(0.1f);
        Hold(InputType::VerticalMove, 0.0f);
        return seconds;
    }

    // After a second with the stick there, from 15 metres a second.
    float SpeedAfter(float aside, float ahead)
    {
        SecondsTo(15.0f);
        Hold(InputType::HorizontalMove, aside);
        Drive(ahead, 1.0f);
        Hold(InputType::HorizontalMove, 0.0f);
        Hold(InputType::VerticalMove, 0.0f);
        return Speed();
    }

    void Build(const Vector3& middle, const Vector3& size)
    {
        SceneObject& block = SceneObject::Create("Block");
        block.SetPosition(middle);
        block.Add<BoxCollider>().SetSize(size);
    }

    void Learn(const char* skill)
    {
        for (int level = 1; level <= 5; ++level)
            Bean<ISlotsManager>().EquipItem(fmt::format("Stat/CarControl/{}/lvl{}", skill, level));
    }
};
}

TEST_F(CarActorsTest, ThrowsTheDriverOutAndGivesTheCarBack)
{
    const int id = Park(CarActorsSedan, {"NPC/SimpleMan1", "NPC/SimpleWoman1"});
    const float thefts = Count(GameStatisticsType::TheftVehicle);
    GetIn();
    EXPECT_FALSE(IsParked(id));
    EXPECT_TRUE(Player().IsCarIDPlayer(id));
    EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 2);
    EXPECT_EQ(Count(GameStatisticsType::TheftVehicle), thefts + 1.0f);

    Drive(1.0f, 3.0f);
    EXPECT_GT(Speed(), 8.0f);
    EXPECT_GT(Player().GetPlayerPosition().z, 10.0f);
    Drive(-1.0f, 2.0f);
    Drive(0.0f, 2.0f);
    EXPECT_LT(Speed(), 3.0f);

    PressInteract();
    RunUntil([this] { return IsOnFoot(); });
    EXPECT_TRUE(IsParked(id));
    EXPECT_NEAR(Player().GetPlayerPosition().y, 0.0f, 0.2f);
    world.Run(0.5f);
    GetIn(); // the same one again
    EXPECT_EQ(Count(GameStatisticsType::TheftVehicle), thefts + 1.0f);
}

// As he sits down, or while somebody talks
TEST_F(CarActorsTest, HasItsControlsAfterTheMenuWheneverThatOpened)
{
    struct Tapper : Tracked
    {
        void OnActorChanged(const PlayerActorEventParametrs&)
        {
            if (SceneContext::Instance().GetBean<IPlayerManager>().IsPlayerCarDrive())
                GlobalContext::Instance().GetBean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        }
    } tapper;
    Bean<ICurrentActorProcessor>().AddListener<PlayerActorChangeEvent>(&tapper, &Tapper::OnActorChanged);
    const auto expectCarControls = [this]
    {
        Bean<ICanvasManager>().OpenSceneView();
        EXPECT_FALSE(Bean<IDefaultView>().IsActive());
        EXPECT_TRUE(Scenes::FindObject("Hud/InCar")->IsActiveInHierarchy());
    };
    Park(CarActorsSedan);
    GetIn();
    expectCarControls();

    CompleteDialog dialog;
    dialog.replics = {{.replicaKey = "Hint1"}};
    Bean<IDialogView>().OpenWithDialog(dialog, nullptr);
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    expectCarControls();

    Finger::Hold(world, "Hud/InCar/Safe/Exit", 0.1f);
    RunUntil([this] { return IsWalking(); });
    EXPECT_TRUE(Bean<IDefaultView>().IsActive());
}

TEST_F(CarActorsTest, ThinksBetterOfIt)
{
    const int id = Park(CarActorsSedan, {"NPC/SimpleMan1"}, {2.2f, 0, 4});
    Player().TeleportPlayer({0.6f, 0, 2}, {}, true);
    world.Run(0.3f);
    PressInteract();
    EXPECT_FALSE(IsParked(id));
    world.Run(0.5f);
    Hold(InputType::HorizontalMove, -1.0f);
    world.Run(0.1f);
    EXPECT_TRUE(IsParked(id));
    EXPECT_TRUE(IsOnFoot());
    EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 0); // the driver stays where he is
}

TEST_F(CarActorsTest, ShutsTheDoorOfACarThatHeDoesNotTake)
{
    const int id = Park(CarActorsSedan);
    auto& traffic = Bean<ITrafficManager>();
    Vector3 door;
    Quaternion rotation;
    traffic.GetCarDoorOpenParameters(id, 0, door, rotation);
    Player().TeleportPlayer(door - Vector3::Forward * 2.0f, {}, true);
    PressInteract();
    RunUntil([&] { return Distance(Player().GetPlayerPosition(), door) < 0.01f; });
    world.Run(0.35f);
    Hold(InputType::HorizontalMove, -1.0f);
    world.Run(0.1f);
    ASSERT_TRUE(IsParked(id));
    world.Run(0.5f);
    EXPECT_FALSE(traffic.GetCarDoorState(id, 0));
}

TEST_F(CarActorsTest, WaitsForNobodyInACarThatItsCrewHasLeft)
{
    float seconds[2] = {};
    for (const bool hadCrew : {false, true})
    {
        const Vector3 place{hadCrew ? 30.0f : 0.0f, 0, 0};
        Player().TeleportPlayer(place, {}, true);
        const int id = Park(CarActorsSedan, {}, place + Vector3::Right * 1.6f);
        const std::shared_ptr<VehicleStatus> status = Bean<ITrafficManager>().RemoveVehicleControl(id);
        status->npcStatus.resize(hadCrew ? 1 : 0);
        Bean<ITrafficManager>().AddVehicleControl(status);
        world.Run(0.3f);
        PressInteract();
        for (; !Player().IsPlayerCarDrive() && seconds[hadCrew] < 10.0f; seconds[hadCrew] += 0.1f)
            world.Run(0.1f);
        PressInteract();
        RunUntil([this] { return IsOnFoot(); });
    }
    EXPECT_NEAR(seconds[1], seconds[0], 0.3f);
}

TEST_F(CarActorsTest, GetsIntoWhatLiesOnItsSideOrRoof)
{
    Vector3 place;
    for (const char* vehicle : {CarActorsSedan, "Vehicle/Car/Pickup", "Vehicle/Moto/Bike"})
        for (const float roll : {90.0f, -90.0f, 180.0f})
        {
            SCOPED_TRACE(fmt::format("{} {}", vehicle, roll));
            place.x += 30.0f;
            Player().TeleportPlayer(place, {}, true);
            const std::shared_ptr<VehicleStatus> status =
                Bean<ITrafficManager>().RemoveVehicleControl(Park(vehicle, {}, place));
            status->lastWorldPosition = place + Vector3{0.0f, 2.1f, 2.8f};
            status->lastWorldRotation = Quaternion::Euler(0.0f, 0.0f, roll);
            Bean<ITrafficManager>().AddVehicleControl(status);
            world.Run(1.5f);
            GetIn();
            world.Run(2.0f);
            const Vector3 start = Player().GetPlayerPosition();
            Drive(1.0f, 3.0f);
            EXPECT_GT(Distance(start, Player().GetPlayerPosition()), 5.0f);
            Drive(0.0f, 3.0f);
            PressInteract();
            RunUntil([this] { return IsWalking(); });
        }
}

TEST_F(CarActorsTest, GetsInWhateverIsInTheWay)
{
    // Between two others, too close for any door.
    for (const float x : {-2.2f, 0.0f, 2.2f})
        Park(CarActorsSedan, {}, {x, 0, 3.2f});
    GetIn();
    EXPECT_NEAR(Player().GetPlayerPosition().x, 0.0f, 0.1f);
    PressInteract();
    RunUntil([this] { return IsWalking(); });

    // Behind a long hedge, and behind a post before the door: over them, not through them.
    for (const float length : {60.0f, 0.4f})
    {
        const Vector3 place{0, 0, 100.0f + length};
        Build(place + Vector3{0.6f, 0.4f, 0}, {0.4f, 0.8f, length});
        Player().TeleportPlayer(place, Quaternion::Euler(0, 90, 0), true);
        Park(CarActorsSedan, {}, place + Vector3::Right * 2.9f);
        PressInteract();
        float highest = 0.0f;
        RunUntil(
            [&]
            {
                highest = std::max(highest, Player().GetPlayerPosition().y);
                return Player().IsPlayerCarDrive();
            });
        EXPECT_GT(highest, 0.6f);
        PressInteract();
        RunUntil([this] { return IsWalking(); });
    }
}

TEST_F(CarActorsTest, GoesRoundAWallOrStaysBehindIt)
{
    struct Case
    {
        float length;
        bool getsIn;
    };
    for (const auto& [length, getsIn] : {Case{60.0f, false}, Case{1.5f, true}})
    {
        const Vector3 place{0, 0, length * 2.0f};
        Build(place + Vector3{1.0f, 1.25f, 0}, {0.2f, 2.5f, length});
        Player().TeleportPlayer(place, Quaternion::Euler(0, 90, 0), true);
        const int id = Park(CarActorsSedan, {}, place + Vector3::Right * 3.6f);
        PressInteract();
        ASSERT_FALSE(IsParked(id));
        RunUntil([&] { return IsWalking() || Player().IsPlayerCarDrive(); });
        EXPECT_EQ(Player().IsPlayerCarDrive(), getsIn);
        EXPECT_EQ(Player().GetPlayerPosition().x > 1.0f, getsIn);
    }
}

TEST_F(CarActorsTest, TakesOnlyAnEmptyCarBetweenTwoWalls)
{
    for (const float x : {-1.4f, 1.4f})
        Build({x, 1.0f, 3.2f}, {0.2f, 2.0f, 4.0f});
    const int id = Park(CarActorsSedan, {"NPC/SimpleMan1"}, {0, 0, 3.2f});
    PressInteract();
    RunUntil([this] { return IsWalking(); });
    EXPECT_TRUE(IsParked(id));
    EXPECT_EQ(Bean<INPCManager>().GetNpcCount(), 0);

    Bean<ITrafficManager>().ForcedRemoveObjectByID(id);
    Park(CarActorsSedan, {}, {0, 0, 3.2f});
    GetIn();
}

TEST_F(CarActorsTest, NothingBreaksAnInvulnerableBicycleOnTheWayOnOrOff)
{
    const int id = Park("Vehicle/Moto/Bicycle", {}, {0.7f, 0, 0});
    PressInteract();
    Hit(id, 1000.0f);
    RunUntil([this] { return Player().IsPlayerCarDrive(); });
    world.Run(0.2f);
    PressInteract();
    Hit(id, 1000.0f);
    RunUntil([this] { return IsWalking(); });
    EXPECT_TRUE(IsParked(id));
}

TEST_F(CarActorsTest, NobodyJumpsAsideFromAParkedCar)
{
    Park(CarActorsSedan);
    GetIn();
    const SceneObject& car = Player().GetPlayerTransform().Root();
    const Vector3 place = car.ToWorldPoint({1.15f, 0, 0});
    const int person = Bean<INPCManager>().SpawnSmartNPC("NPC/SimpleMan1", place, car.Rotation());
    Bean<INPCManager>().SetNPCBehaviour(person, NPCBehaviourType::QwestNPC1); // who stays there
    world.Run(3.0f);
    const SceneObject* body = Bean<INPCManager>().GetTargetTransform(person);
    ASSERT_TRUE(body);
    EXPECT_LT(Distance(body->Position().Flat(), place.Flat()), 0.5f);
}

TEST_F(CarActorsTest, StepsOutWhereThereIsGround)
{
    Build({100, 5, 0}, {20, 10, 20});
    Park(CarActorsSedan);
    GetIn();
    for (const float x : {91.1f, 108.9f}) // the left door and the right one over the edge
    {
        Player().TeleportPlayer({x, 10.1f, 0}, {}, true);
        world.Run(1.0f);
        PressInteract();
        RunUntil([this] { return IsWalking(); });
        world.Run(0.5f);
        EXPECT_NEAR(Player().GetPlayerPosition().y, 10.0f, 0.2f) << x;
        GetIn();
    }
}

TEST_F(CarActorsTest, GetsToSeatsOfAllHeightsAndBackWithoutAJump)
{
    const struct
    {
        const char* vehicle;
        float aside;
    } cases[] = {{"Vehicle/Car/Jhevrole", 1.5f}, {"Vehicle/Car/VanDravburger", 1.7f}, {"Vehicle/Moto/Bicycle", 0.7f}};
    for (const auto& [vehicle, aside] : cases)
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({}, {}, true);
        const int id = Park(vehicle, {}, {aside, 0, 0});
        float height = 0.95f; // of his hips, as he stands
        float jump = 0.0f;
        const auto measure = [&]
        {
            Vector3 hips;
            Quaternion rotation;
            Player().GetCurrentPlayerPresenter().GetBodyPartPosRot(HumanBone::Hips, hips, rotation);
            jump = std::max(jump, std::abs(hips.y - std::exchange(height, hips.y)));
        };
        PressInteract();
        RunUntil([&] { return measure(), Player().IsPlayerCarDrive(); });
        world.Run(0.1f);
        measure();
        PressInteract();
        RunUntil([&] { return measure(), IsWalking(); });
        EXPECT_LT(jump, 0.1f);
        Bean<ITrafficManager>().ForcedRemoveObjectByID(id);
    }
}

TEST_F(CarActorsTest, TakesHisGunUpBitByBitOnceHeIsOut)
{
    Bean<IInventoryManager>().EquipQuestWeapon("Weapon/Rifle/MA");
    Park(CarActorsSedan);
    GetIn();
    PressInteract();
    const auto hand = [this] {
        return Player().GetCurrentPlayerPresenter().GetModelHelper()->GetBoneTransform(HumanBone::LeftHand)->Position();
    };
    Vector3 last = hand();
    float leap = 0.0f;
    RunUntil(
        [&]
        {
            leap = std::max(leap, Distance(hand(), std::exchange(last, hand())));
            return IsWalking();
        });
    EXPECT_LT(leap, 0.3f);
}

TEST_F(CarActorsTest, DiesOnTheWayAndLeavesNothingBehind)
{
    const auto isRunning = [](const AudioSource* source)
    { return source->IsPlaying() && source->Clip() && source->Clip()->File().find("Engine") != std::string::npos; };
    const int id = Park(CarActorsSedan, {"NPC/SimpleMan1"});
    EXPECT_TRUE(std::ranges::any_of(Scenes::FindComponents<AudioSource>(), isRunning));
    PressInteract();
    EXPECT_FALSE(IsParked(id));
    Player().CallDie();
    world.Run(0.5f);
    EXPECT_TRUE(IsParked(id));
    EXPECT_TRUE(Bean<ITrafficManager>().ForcedRemoveObjectByID(id));
    world.Run(0.5f);
    EXPECT_TRUE(std::ranges::none_of(Scenes::FindComponents<AudioSource>(), isRunning));
}

TEST_F(CarActorsTest, SkillsMakeTheSameCarFasterAndStronger)
{
    Park(CarActorsSedan);
    GetIn();
    auto& car = *Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle();
    const float health = car.GetVehicleMaxHP();
    const float before = SecondsTo(22.0f);
    EXPECT_GE(SecondsTo(27.0f), 20.0f) << "beyond its limit";
    Learn("Acceleration");
    EXPECT_LT(SecondsTo(22.0f), before * 0.85f);
    Learn("Speed");
    EXPECT_LT(SecondsTo(27.0f), 20.0f);
    Learn("Health");
    EXPECT_GT(car.GetVehicleMaxHP(), health * 1.5f);
    car.RepairVehicle(health);
    EXPECT_EQ(car.GetVehicleHP(), car.GetVehicleMaxHP()) << "nothing is fuller than full";
}

TEST_F(CarActorsTest, BrakesAsFirmlyAsTheStickIsPulled)
{
    Park(CarActorsSedan);
    GetIn();
    for (const float side : {1.0f, -1.0f})
    {
        const float rolling = SpeedAfter(side, 0.0f);
        EXPECT_NEAR(SpeedAfter(side, -0.035f), rolling, 1.0f) << "a thumb that steers is never quite level";
        EXPECT_LT(SpeedAfter(side, -1.0f), rolling * 0.6f);
    }

    // It backs up in the same way.
    SecondsTo(0.0f);
    Drive(-0.035f, 3.0f);
    EXPECT_LT(Speed(), 0.5f);
    Drive(-1.0f, 3.0f);
    EXPECT_GT(Speed(), 5.0f);
}

TEST_F(CarActorsTest, SkillsShowOnTwoWheelsToo)
{
    Park("Vehicle/Moto/Sport", {}, {0.9f, 0, 0});
    GetIn();
    const float before = SecondsTo(28.0f);
    Learn("Acceleration");
    EXPECT_LT(SecondsTo(28.0f), before * 0.85f);
}

TEST_F(CarActorsTest, AMotorcycleBrakesFullyForAThumbThatPullsAslant)
{
    Park("Vehicle/Moto/Sport", {}, {0.9f, 0, 0});
    GetIn();
    const float braked = SpeedAfter(0.0f, -1.0f);
    for (const float side : {1.0f, -1.0f})
        EXPECT_NEAR(SpeedAfter(0.87f * side, -0.5f), braked, 1.0f);
}

TEST_F(CarActorsTest, IsThrownOffAMotorcycleAndDoesNotBurnWithIt)
{
    const int id = Park("Vehicle/Moto/Sport", {}, {0.9f, 0, 0});
    GetIn();
    Hit(id, 115.0f); // of 120
    SceneObject& wall = SceneObject::Create("Wall");
    wall.SetPosition({0, 0, 40});
    wall.Add<BoxCollider>().SetSize({50, 5, 1});
    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return IsOnFoot(); });
    Hold(InputType::VerticalMove, 0.0f);
    EXPECT_TRUE(IsParked(id));
    RunUntil([this] { return IsWalking(); });
}

TEST_F(CarActorsTest, WhoIsRunOverFallsAndThePoliceHearOfIt)
{
    auto& police = Bean<IPoliceManager>();
    for (const char* vehicle : {CarActorsSedan, "Vehicle/Moto/Sport"}) // the second throws its driver off
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({}, {}, true);
        Park(vehicle, {}, {0.9f, 0, 0});
        GetIn();
        Hold(InputType::VerticalMove, 1.0f);
        RunUntil([this] { return Speed() > 15.0f; });
        const int id = Bean<IPedestrianManager>().SpawnGuardNPCOnPoint(
            "NPC/SimpleMan1", Player().GetPlayerPosition().Flat() + Vector3{0, 0, 5}, {}); // too near to jump aside
        police.ResetCriminalPoints();
        world.Run(1.0f);
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_EQ(IsOnFoot(), vehicle != CarActorsSedan);
        EXPECT_FALSE(Bean<IPedestrianManager>().IsContainsParentId(id)) << "he stands there as if nothing had happened";
        EXPECT_GT(police.CurrentCriminalPoints(), 0);
        PressInteract();
        RunUntil([this] { return IsWalking(); });
    }
}

TEST_F(CarActorsTest, NoRiderFallsWhereWhomHeHitsStaysUpright)
{
    for (const char* vehicle : {"Vehicle/Moto/Sport", "Vehicle/Moto/Bicycle"})
    {
        Player().TeleportPlayer({}, {}, true);
        Park(vehicle, {}, {0.9f, 0, 0});
        GetIn();
        const int id = Bean<IPedestrianManager>().SpawnGuardNPCOnPoint(
            "NPC/SimpleMan1", Player().GetPlayerPosition().Flat() + Vector3{0, 0, 2}, Quaternion::Euler(0, 90, 0));
        Player().GetPlayerTransform().Parent()->GetInParents<Rigidbody>()->SetVelocity({0, 0, 9.5f});
        world.Run(1.0f);
        EXPECT_TRUE(Bean<IPedestrianManager>().IsContainsParentId(id)) << vehicle;
        EXPECT_FALSE(IsOnFoot()) << vehicle;
        PressInteract();
        RunUntil([this] { return IsWalking(); });
    }
}

TEST_F(CarActorsTest, GunmenSeeWhoSitsInIt)
{
    for (const char* vehicle : {CarActorsSedan, "Vehicle/Car/BMW2", "Vehicle/Moto/Sport", "Vehicle/Moto/Bicycle"})
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({}, {}, true);
        const int id = Park(vehicle);
        GetIn();
        ExpectSeenFromAllSides();
        PressInteract();
        RunUntil([this] { return IsWalking(); });
        Bean<ITrafficManager>().ForcedRemoveObjectByID(id);
    }
}

TEST_F(CarActorsTest, GetsOnABicycleFromTheRightWithoutPushingIt)
{
    const Vector3 bicycle{-0.7f, 0, 0};
    Park("Vehicle/Moto/Bicycle", {}, bicycle);
    GetIn();
    EXPECT_LT(Distance(Player().GetPlayerPosition().Flat(), bicycle), 1.0f);
}

TEST_F(CarActorsTest, PushesABicycleBackwardsWithHisFeet)
{
    Park("Vehicle/Moto/Bicycle", {}, {0.7f, 0, 0});
    GetIn();
    Drive(-1.0f, 5.0f);
    EXPECT_GT(Speed(), 1.0f);
    EXPECT_LT(Speed(), 2.5f);
}

TEST_F(CarActorsTest, LeansAgainstParkedVehiclesWithoutHarm)
{
    for (const char* vehicle : {CarActorsSedan, "Vehicle/Moto/Sport", "Vehicle/Moto/Bicycle"})
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({}, {}, true);
        const int id = Park(vehicle, {}, {0, 0, 5});
        Hold(InputType::VerticalMove, 1.0f);
        world.Run(5.0f);
        Hold(InputType::VerticalMove, 0.0f);
        world.Run(1.0f);
        EXPECT_GT(Player().GetPlayerPosition().z, 1.5f);
        const std::shared_ptr<VehicleStatus> status = Bean<ITrafficManager>().RemoveVehicleControl(id);
        EXPECT_LT(Distance(status->lastWorldPosition, {0, 0, 5}), 0.4f);
        EXPECT_GT(status->currentHealth, static_cast<float>(status->info->defaultHealth) - 1.0f);
    }
}

TEST_F(CarActorsTest, PaysOnceForAPersonWhoIsRunOver)
{
    Park(CarActorsSedan);
    GetIn();
    const Vector3 ahead = Player().GetPlayerPosition() + Vector3::Forward * 30.0f;
    const int person = Bean<INPCManager>().SpawnSmartNPC("NPC/SimpleMan1", ahead, Quaternion::Euler(0, 90, 0));
    Bean<INPCManager>().SetNPCBehaviour(person, NPCBehaviourType::QwestNPC1); // who stays there
    const auto& car = *Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle();
    const float health = car.GetVehicleHP();
    Hold(InputType::VerticalMove, 1.0f);
    float speed = 0.0f;
    for (int i = 0; i < 100 && Player().GetPlayerPosition().z < ahead.z + 10.0f; ++i)
    {
        speed = std::max(speed, Speed());
        world.Run(0.1f);
    }
    EXPECT_LT(car.GetVehicleHP(), health - 3.0f);
    EXPECT_GT(car.GetVehicleHP(), health - speed - 4.0f);
}

TEST_F(CarActorsTest, SeesWhereHeGoesInBends)
{
    Park(CarActorsSedan);
    GetIn();
    Drive(1.0f, 2.5f);
    for (const float side : {0.5f, -0.5f})
    {
        Hold(InputType::HorizontalMove, side);
        world.Run(1.5f);
        float behind = 0.0f;
        for (int i = 0; i < 40; ++i)
        {
            world.Run(0.1f);
            const Vector3 view = Bean<ICameraManager>().GetGameCameraForward().Flat();
            behind = std::max(behind, Angle(view, Player().GetPlayerVelocity().Flat()));
        }
        EXPECT_LT(behind, 30.0f);
    }
}

TEST_F(CarActorsTest, JumpsOutOfAFastCar)
{
    const int id = Park(CarActorsSedan);
    GetIn();
    Drive(1.0f, 4.0f);
    PressInteract();
    world.Run(1.5f);
    EXPECT_TRUE(IsOnFoot());
    EXPECT_TRUE(IsParked(id));
    const Vector3 fallen = Player().GetPlayerPosition();
    RunUntil([this] { return Bean<ICurrentActorProcessor>().GetCurrentActor()->IsOnGround(); });
    world.Run(4.0f);
    EXPECT_LT(Distance(Player().GetPlayerPosition(), fallen), 15.0f);
}

// A body that begins to fall inside of thin ground comes out below it.
TEST_F(CarActorsTest, JumpsOffAMotorcycleOntoTheSlopeBesideIt)
{
    SceneObject& slope = SceneObject::Create("Slope");
    slope.SetPose({0.0f, 60.0f, 0.0f}, Quaternion::Euler(0.0f, 0.0f, -45.0f));
    slope.Add<BoxCollider>().SetSize({200.0f, 0.02f, 200.0f});
    Park("Vehicle/Moto/Sport", {}, {0.9f, 0, 0});
    GetIn();
    Player().TeleportPlayer(slope.ToWorldPoint({0.0f, 0.1f, 0.0f}),
                            Quaternion::LookRotation(Vector3::Forward, slope.Up()), true);
    Player().GetPlayerTransform().Root().Get<Rigidbody>()->SetVelocity(Vector3::Forward * 12.0f);
    world.Run(0.1f);
    PressInteract();
    RunUntil([this] { return IsOnFoot(); });
    const SceneObject& hips = *Player().GetCurrentPlayerPresenter().GetModelHelper()->GetBoneTransform(HumanBone::Hips);
    EXPECT_GT(slope.ToLocalPoint(hips.Position()).y, 0.15f);
}

TEST_F(CarActorsTest, DiesInABurningCarAndComesBack)
{
    const int id = Park(CarActorsSedan);
    GetIn();
    Drive(1.0f, 1.0f);
    Drive(0.0f, 0.0f);
    Hit(id, 50.0f);
    EXPECT_NEAR(Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle()->GetVehicleHP(), 250.0f, 1.0f);
    for (int i = 0; i < 40 && Player().IsAlive(); ++i)
    {
        Hit(id, 50.0f);
        world.Run(0.2f);
    }
    EXPECT_FALSE(Player().IsAlive());
    EXPECT_FALSE(IsParked(id));
    RunUntil([this] { return Player().IsAlive() && IsOnFoot(); });
    world.Run(6.0f); // the wreck goes
    EXPECT_EQ(Player().GetPlayerTransform().Parent(), nullptr);
    Player().TeleportPlayer({}, {}, true);
    Park(CarActorsSedan);
    GetIn(); // nothing of the first time remains
    Drive(1.0f, 2.0f);
    EXPECT_GT(Speed(), 5.0f);
}

TEST_F(CarActorsTest, GetsUpFromABurntCarWhileAQuestProtectsHim)
{
    Player().FreezeHp(true);
    const int id = Park(CarActorsSedan);
    GetIn();
    for (int i = 0; i < 40 && !IsOnFoot(); ++i)
    {
        Hit(id, 50.0f);
        world.Run(0.2f);
    }
    EXPECT_FALSE(IsParked(id));
    RunUntil([this] { return IsWalking(); });
    Player().TeleportPlayer({}, {}, true);
    Park(CarActorsSedan);
    GetIn();
    Drive(1.0f, 2.0f);
    EXPECT_GT(Speed(), 5.0f);
}

TEST_F(CarActorsTest, ABalloonCarriesTheWreck)
{
    const int id = Park(CarActorsSedan, {}, {0, 0, 30});
    auto& dialer = Bean<IUniversalDialer>();
    Hit(id, 1000.0f);
    ASSERT_TRUE(dialer.Find(KeyOf<IAerostatAttacherManager>(), id, false));
    world.Run(2.0f);
    SceneObject* wreck = dialer.Dial<IRopeDraggableManager>(id).Drag(id, {}, 0.0f);
    dialer.Dial<IAerostatAttacherManager>(id).AttachAerostat(id, wreck->Position() + Vector3::Up);
    world.Run(7.0f);
    EXPECT_GT(wreck->Position().y, 4.0f);
    EXPECT_TRUE(dialer.Find(KeyOf<IAerostatAttacherManager>(), id, false));
    Bean<IAerostatManager>().ForceBlow(id);
    world.Run(6.0f);
    EXPECT_FALSE(dialer.Find(KeyOf<IAerostatAttacherManager>(), id, false));
}

TEST_F(CarActorsTest, TeleportsWithTheCarAndStaysInItWhenDead)
{
    const int id = Park(CarActorsSedan);
    GetIn();
    const float driven = Count(GameStatisticsType::Driving);
    Player().TeleportPlayer({0, 0.5f, 200}, {}, true);
    world.Run(0.5f);
    EXPECT_LT(Count(GameStatisticsType::Driving), driven + 2.0f) << "a teleport is no drive";
    EXPECT_LT(Distance(Player().GetPlayerPosition(), {0, 0, 200}), 1.0f) << "it lands where it was put";
    Player().CallDie();
    PressInteract();
    EXPECT_TRUE(Player().IsCarIDPlayer(id));
    EXPECT_TRUE(Player().IsPlayerCarDrive());
    RunUntil([this] { return Player().IsAlive(); });
    EXPECT_TRUE(IsOnFoot());
    EXPECT_TRUE(IsParked(id));
}

TEST_F(CarActorsTest, IsSeenFromOutsideWhileHeSitsDeadInIt)
{
    for (const auto& [vehicle, ahead] : {std::pair(CarActorsSedan, 1.0f), {"Vehicle/Moto/Bicycle", 0.0f}})
    {
        SCOPED_TRACE(vehicle);
        Player().TeleportPlayer({}, {}, true);
        Park(vehicle);
        GetIn();
        Drive(ahead, 3.0f);
        Player().CallDie();
        while (!Player().IsAlive())
        {
            const Vector3 way = Bean<ICameraManager>().GetGameCameraPosition() - Player().GetPlayerPosition();
            EXPECT_GT(way.Length(), 4.0f);
            EXPECT_GT(way.y, 1.0f);
            world.Run(0.5f);
        }
    }
}

TEST_F(CarActorsTest, WalksOnAfterAnyMishaps)
{
    const char* vehicles[] = {CarActorsSedan, "Vehicle/Moto/Sport", "Vehicle/Moto/Bicycle"};
    for (int course = 0; course < 8; ++course)
    {
        SCOPED_TRACE(course);
        RandomGenerator random(course);
        const Vector3 place{static_cast<float>(course) * 20.0f, 0, 0};
        Player().TeleportPlayer(place, {}, true);
        world.Run(0.3f);
        const int kind = random.Range(0, 3);
        const int id = Park(vehicles[kind], {}, place + Vector3::Right * (kind == 0 ? 1.6f : 0.9f));
        SufferMishaps(id, random);
        EXPECT_FALSE(Bean<ICarView>().IsActive());
    }
}
