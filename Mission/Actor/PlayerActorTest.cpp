#include "Mission/Actor/PlayerActor.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Ability/ImpactLanding/ImpactPlayerActor/IImpactLandingPlayerActor.h"
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"
#include "Mission/Ability/Rope/RopeVisualController.h"
#include "Mission/Ability/WallClimb/IWallClimbPlayerActor.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/FlyActor/IFlyPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/RoomToStand.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/PDOManager/IPDOManager.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Testing/MissionTest.h"
#include "Mission/Vehicle/Car/GoToCarPlayerActor/IGoToCarPlayerActor.h"

#include <fmt/format.h>

#include <random>

namespace
{
// The modes, as a player goes through them.
class PlayerActorTest : public MissionTest
{
protected:
    template <class Actor>
    bool Is()
    {
        return Bean<ICurrentActorProcessor>().GetCurrentActor() == &Bean<Actor>();
    }

    void FallFrom(float height)
    {
        Player().TeleportPlayer({0, height, 0}, {}, true);
        RunUntil([this] { return Is<IFreeFallPlayerActor>(); });
    }

    // Whatever came before, the player stands calmly on foot and can walk.
    void ExpectCanWalk(const char* before)
    {
        const auto isCalm = [this]
        { return Is<IDefaultPlayerActor>() && Player().IsAlive() && Player().GetPlayerVelocity().IsZero(); };
        world.Run(1.0f); // or he may hang in the air, where something has just ended, and not fall yet
        for (int seconds = 0; seconds < 30 && !isCalm(); ++seconds)
            world.Run(1.0f);
        EXPECT_TRUE(isCalm()) << before;
        world.Run(0.5f);
        const SceneObject& body = Player().GetPlayerTransform();
        EXPECT_GT(body.Up().y, 0.99f) << before;
        const Vector3 start = body.Position();
        Hold(InputType::VerticalMove, 1.0f);
        world.Run(1.5f);
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_GT(Distance(body.Position(), start), 2.0f) << before;
        EXPECT_EQ(Time::Scale(), 1.0f) << before;
    }

    // On what stands ahead of the place where everything begins.
    void UseAbilityAhead()
    {
        Player().TeleportPlayer({}, {}, true);
        world.Run(1.5f);
        Hold(InputType::Ability1, 1.0f);
        world.Run(1.5f);
        Hold(InputType::Ability1, 0.0f);
    }

    // Ahead of the player, so many metres away and high.
    void BuildHouse(float distance, float height)
    {
        SceneObject& house = SceneObject::Create("House", Scenes::FindObject("Town"));
        house.SetPosition({0.0f, height * 0.5f, distance + 5.0f});
        house.Add<BoxCollider>().SetSize({30.0f, height, 10.0f});
    }

    // Between two houses of this height, too narrow to fall into.
    void BuildCleft(float height)
    {
        for (const float x : {-5.15f, 5.15f})
        {
            SceneObject& house = SceneObject::Create("House", Scenes::FindObject("Town"));
            house.SetPosition({x, height * 0.5f, 0.0f});
            house.Add<BoxCollider>().SetSize({10.0f, height, 80.0f});
        }
    }

    void JumpOntoWall()
    {
        Hold(InputType::Jump, 1.0f);
        world.Run(0.1f);
        Hold(InputType::Jump, 0.0f);
        RunUntil([this] { return Is<IWallClimbPlayerActor>(); });
    }

    void GoToFort()
    {
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode("Mission/Arena/Waves");
        world.Run(2.0f);
        RunUntil([] { return SceneContext::Exists() && Time::Scale() > 0.0f; });
    }

    bool HasBoardAt(ClothesSlot slot)
    {
        PlayerModelHelper& model = *Player().GetCurrentPlayerPresenter().GetModelHelper();
        return !model.GetPlaceholder(slot)->Children().empty();
    }
};
}

TEST_F(PlayerActorTest, AParachuteTurnsAFallIntoASoftLanding)
{
    FallFrom(90.0f);
    world.Run(0.8f);
    const float fallSpeed = Player().GetPlayerVelocity().y;
    EXPECT_LT(fallSpeed, -9.0f);
    Press(InputType::Parachute);
    EXPECT_TRUE(Is<IParachutePlayerActor>());
    world.Run(2.0f);
    EXPECT_GT(Player().GetPlayerVelocity().y, -4.0f);
    EXPECT_GT(Player().GetPlayerVelocity().Flat().Length(), 8.0f);

    Player().GetCurrentPlayerPresenter().GetRigidbody()->SetAngularVelocity({0.0f, -5.0f, 0.0f}); // from a wall
    world.Run(2.0f);
    EXPECT_GT(Player().GetPlayerVelocity().z, 8.0f);

    // To the right, leaning that way.
    Hold(InputType::HorizontalMove, 1.0f);
    world.Run(1.0f);
    EXPECT_GT(Player().GetPlayerVelocity().x, 2.0f);
    const SceneObject& body = Player().GetPlayerTransform();
    EXPECT_GT(Dot(body.Up(), Cross(Vector3::Up, body.Forward())), 0.05f);
    Hold(InputType::HorizontalMove, 0.0f);
    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
}

// His feet hang between two roofs, before a wall.
TEST_F(PlayerActorTest, WhoIsHeldByEdgesLetsGoOfHisParachute)
{
    BuildCleft(10.0f);
    BuildHouse(30.0f, 80.0f);
    FallFrom(25.0f);
    Press(InputType::Parachute);
    ASSERT_TRUE(Is<IParachutePlayerActor>());
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_GT(Player().GetPlayerPosition().y, 9.0f);
}

// Neither straight on at the slowest nor in tight curves, in which he hardly sinks.
TEST_F(PlayerActorTest, AGlideTurnsWhereTheStickIsHeldAndSinksButNeverEndsInFreeAir)
{
    for (const char* parachute : {"Clothes/Parachutes/Controlled", "Clothes/Parachutes/Glider"})
    {
        Bean<ISlotsManager>().EquipItem(parachute);
        world.Run(0.5f);
        for (const auto& [ahead, aside] : {std::pair{-1.0f, 0.0f},
                                           {1.0f, 0.1f},
                                           {1.0f, -0.3f},
                                           {0.9f, 0.4f},
                                           {0.7f, -0.7f},
                                           {0.4f, -0.9f},
                                           {-0.5f, 0.4f}})
        {
            SCOPED_TRACE(fmt::format("{}: {} {}", parachute, ahead, aside));
            FallFrom(90.0f);
            Press(InputType::Parachute);
            Hold(InputType::VerticalMove, ahead);
            Hold(InputType::HorizontalMove, aside);
            world.Run(7.0f);
            const SceneObject& body = Player().GetPlayerTransform();
            const float height = body.Position().y;
            const Vector3 heading = body.Forward().Flat();
            world.Run(1.0f);
            const float turn = SignedAngle(heading, body.Forward().Flat(), Vector3::Up);
            EXPECT_TRUE(Is<IParachutePlayerActor>());
            EXPECT_LT(body.Position().y, height - 0.3f);
            EXPECT_GE(turn * aside, 0.0f);
            Player().TeleportPlayer({}, {}, true);
        }
    }
}

TEST_F(PlayerActorTest, WhoRunsOffARoofCanGlideAtOnce)
{
    Player().GetPlayerTransform().SetPosition({0.0f, 60.0f, 0.0f}); // a moment ago he stood
    Press(InputType::Parachute);
    world.Run(6.0f);
    EXPECT_TRUE(Is<IParachutePlayerActor>());
    EXPECT_LT(Player().GetPlayerPosition().y, 59.0f);
}

TEST_F(PlayerActorTest, WhatFallsBelowAParachuteIsNoGround)
{
    FallFrom(90.0f);
    Press(InputType::Parachute);
    SceneObject& wreck = SceneObject::Create("Wreck", Scenes::FindObject("Town"));
    wreck.SetPosition(Player().GetPlayerPosition() - Vector3::Up * 0.7f);
    wreck.Add<BoxCollider>();
    wreck.Add<Rigidbody>().SetVelocity({0.0f, -10.0f, 0.0f});
    world.Run(1.0f);
    EXPECT_TRUE(Is<IParachutePlayerActor>());
}

TEST_F(PlayerActorTest, WithoutAParachuteTheGroundHurtsOnceHoweverHeSteers)
{
    Bean<ISlotsManager>().UnequipItem("Clothes/Parachutes/Infantry");
    for (const auto& [ahead, aside] : {std::pair{0.0f, 0.0f}, {1.0f, 0.0f}, {0.7f, -0.7f}, {-1.0f, 0.0f}})
    {
        Player().HealPlayer(Player().GetPlayerMaxHP());
        FallFrom(40.0f);
        Press(InputType::Parachute);
        EXPECT_TRUE(Is<IFreeFallPlayerActor>());
        Hold(InputType::VerticalMove, ahead);
        Hold(InputType::HorizontalMove, aside);
        RunUntil([this] { return Is<IRagdollPlayerActor>(); });
        EXPECT_NEAR(Player().GetPlayerHP(), 60.0f, 3.0f) << ahead << ", " << aside;
        Hold(InputType::VerticalMove, 0.0f);
        Hold(InputType::HorizontalMove, 0.0f);
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    }
}

TEST_F(PlayerActorTest, AFallIntoAWallCostsNoMoreThanOneToTheGround)
{
    BuildHouse(70.0f, 100.0f);
    FallFrom(95.0f);
    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return Is<IRagdollPlayerActor>(); });
    EXPECT_GT(Player().GetPlayerPosition().y, 10.0f);
    EXPECT_NEAR(Player().GetPlayerHP(), 60.0f, 3.0f);
}

TEST_F(PlayerActorTest, AFallOntoASlopeHurtsTooWhereverItEnds)
{
    SceneObject& hill = SceneObject::Create("Hill", Scenes::FindObject("Town"));
    hill.SetRotation(Quaternion::Euler(-24.0f, 0.0f, 0.0f));
    hill.Add<BoxCollider>().SetSize({40.0f, 1.0f, 400.0f});
    for (float height = 60.0f; height < 70.0f; height += 0.5f)
    {
        Player().HealPlayer(Player().GetPlayerMaxHP());
        FallFrom(height);
        Hold(InputType::VerticalMove, 1.0f);
        RunUntil([this] { return Is<IRagdollPlayerActor>(); });
        EXPECT_LT(Player().GetPlayerHP(), 70.0f) << height;
        Hold(InputType::VerticalMove, 0.0f);
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    }
}

TEST_F(PlayerActorTest, WhoeverIsTakenOutOfAFallStandsUnhurt)
{
    FallFrom(90.0f);
    world.Run(1.5f);
    Player().TeleportPlayer({0.0f, 0.1f, 5.0f}, {}, true);
    world.Run(0.5f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
}

TEST_F(PlayerActorTest, WhoeverIsTakenFromUnderHisParachuteFallsAnew)
{
    FallFrom(90.0f);
    world.Run(0.8f);
    Press(InputType::Parachute);
    ASSERT_TRUE(Is<IParachutePlayerActor>());
    FallFrom(190.0f);
}

// Wall and cladding are hit in the same step.
TEST_F(PlayerActorTest, TheRopeEndsOnFootAtAWallOfTwoLayers)
{
    BuildHouse(30.0f, 40.0f);
    BuildHouse(30.0f, 40.0f);
    SceneObject& balcony = SceneObject::Create("Balcony");
    balcony.SetPosition({0.0f, 7.5f, 0.0f});
    balcony.Add<BoxCollider>();
    Player().TeleportPlayer({0.0f, 8.0f, 0.0f}, {}, true);
    Equip("Rope");
    world.Run(1.5f);
    Hold(InputType::Ability1, 1.0f);
    world.Run(0.05f);
    Hold(InputType::Ability1, 0.0f);
    RunUntil([this] { return Is<IRopeFlyActor>(); });
    RunUntil([this] { return !Is<IRopeFlyActor>(); });
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
}

TEST_F(PlayerActorTest, ABoardRollsAndGoesBackOnTheBack)
{
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardChest));
    Press(InputType::Interact);
    EXPECT_TRUE(Is<ISkateBoardPlayerActor>());
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardFoot));
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(4.0f);
    EXPECT_GT(Player().GetPlayerVelocity().z, 6.0f);
    Press(InputType::Interact);
    EXPECT_LT(Player().GetPlayerVelocity().Length(), 0.1f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardChest));
    EXPECT_FALSE(HasBoardAt(ClothesSlot::SkateBoardFoot));

    Press(InputType::Interact);
    EXPECT_TRUE(Is<ISkateBoardPlayerActor>());
    EXPECT_TRUE(Player().TeleportPlayer({0.0f, 0.0f, 60.0f}, {}, true)); // by a quest
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    EXPECT_NEAR(Player().GetPlayerPosition().z, 60.0f, 0.1f);
}

TEST_F(PlayerActorTest, ABoardComesToRestAfterAWhile)
{
    Press(InputType::Interact);
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(6.0f);
    const float speed = Player().GetPlayerVelocity().Length();
    Hold(InputType::VerticalMove, -1.0f); // turns round, and rolls on
    world.Run(10.0f);
    EXPECT_NEAR(Player().GetPlayerVelocity().Length(), speed, 0.5f);

    Hold(InputType::VerticalMove, 0.0f);
    const Vector3 start = Player().GetPlayerPosition();
    world.Run(20.0f);
    EXPECT_TRUE(Is<ISkateBoardPlayerActor>());
    EXPECT_EQ(Player().GetPlayerVelocity().Length(), 0.0f);
    EXPECT_GT(Distance(Player().GetPlayerPosition(), start), 30.0f);
}

// Wherever between two steps he meets the ground.
TEST_F(PlayerActorTest, ADeepFallOnABoardHurts)
{
    for (const float speed : {0.0f, 6.0f})
        for (const float height : {3.0f, 10.0f, 14.0f, 14.1f, 14.2f, 14.3f, 30.0f, 30.2f, 30.4f, 30.6f})
        {
            Player().TeleportPlayer({}, {}, true);
            Player().HealPlayer(100.0f);
            RunUntil([this] { return Is<IDefaultPlayerActor>() && Bean<IDefaultPlayerActor>().IsOnGround(); });
            Press(InputType::Interact);
            world.Run(2.0f);
            Player().GetPlayerTransform().SetPosition({0.0f, height, 0.0f});
            Player().GetCurrentPlayerPresenter().GetRigidbody()->SetVelocity({0.0f, 0.0f, speed});
            world.Run(3.0f);
            const float impact = std::sqrt(2.0f * 9.81f * height); // metres a second
            EXPECT_NEAR(Player().GetPlayerHP(), Player().GetPlayerMaxHP() - (height > 12.0f ? 2.0f * impact : 0.0f),
                        2.0f)
                << height << " m at " << speed << " m/s";
        }
}

// However deep the fall that ends on it, and as soon as he has come down from the last.
TEST_F(PlayerActorTest, APadHurtsNobodyOnABoard)
{
    Press(InputType::Interact);
    world.Run(2.0f);
    Player().GetPlayerTransform().SetPosition({0.0f, 30.0f, 0.0f});
    RunUntil([this] { return Player().GetPlayerPosition().y < 1.2f; });
    for (int pad = 0; pad < 3; ++pad)
    {
        Bean<ICurrentActorProcessor>().PlayerStepOnJumper({0.0f, 18.0f, 0.0f});
        world.Run(1.0f);
        RunUntil([this] { return Bean<ICurrentActorProcessor>().GetCurrentActor()->IsOnGround(); });
        EXPECT_TRUE(Is<ISkateBoardPlayerActor>()) << pad;
        EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP()) << pad;
    }
}

TEST_F(PlayerActorTest, WhoRestsOnAKerbWithHisBoardGetsOff)
{
    SceneObject& kerb = SceneObject::Create("Kerb", Scenes::FindObject("Town"));
    kerb.SetPosition({5.0f, 0.085f, 0.0f});
    kerb.Add<BoxCollider>().SetSize({10.0f, 0.17f, 10.0f});
    Player().TeleportPlayer({-0.05f, 0.17f, 0.0f}, {}, true);
    Press(InputType::Interact);
    EXPECT_TRUE(Is<ISkateBoardPlayerActor>());
    world.Run(1.0f);
    EXPECT_GT(Player().GetPlayerPosition().y, 0.1f);
    Press(InputType::Interact);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
}

TEST_F(PlayerActorTest, WhoTremblesInACleftWithHisBoardGetsOff)
{
    Press(InputType::Interact);
    ASSERT_TRUE(Is<ISkateBoardPlayerActor>());
    world.Run(1.0f);
    BuildCleft(2.0f);
    Player().GetPlayerTransform().SetPosition({0.0f, 2.0f, 0.0f});
    Rigidbody& body = *Player().GetCurrentPlayerPresenter().GetRigidbody();
    world.Run(0.05f);
    for (int i = 0; i < 50 && !Bean<ISkateBoardPlayerActor>().IsOnGround(); ++i)
    {
        body.SetVelocity({0.0f, 0.0f, i % 2 ? 1.0f : -1.0f});
        world.Run(0.05f);
    }
    EXPECT_GT(Player().GetPlayerPosition().y, 1.5f);
    Press(InputType::Interact);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
}

TEST_F(PlayerActorTest, ACarStaysInReachWhateverThePlayerDidBesideIt)
{
    Park("Vehicle/Car/Cadilo");
    Press(InputType::SelfieStick);
    world.Run(0.5f);
    Press(InputType::SelfieStick);
    world.Run(0.2f);
    Press(InputType::Interact);
    EXPECT_TRUE(Is<IGoToCarPlayerActor>());
}

TEST_F(PlayerActorTest, NothingOfAModeRemainsHoweverItEnds)
{
    struct Mode
    {
        const char* name;
        std::function<void()> begin;
    };
    BuildHouse(8.0f, 30.0f);
    Equip("WallClimbing");
    Equip("Fly");
    const std::vector<Mode> modes{
        {"free fall", [this] { FallFrom(60.0f); }},
        {"parachute", [this] { FallFrom(60.0f), Press(InputType::Parachute); }},
        {"skateboard", [this] { Press(InputType::Interact); }},
        {"photo", [this] { Press(InputType::SelfieStick), world.Run(0.5f), Press(InputType::DoSelfie); }},
        {"wall",
         [this] {
             Player().TeleportPlayer({0, 0, 7.2f}, {}, true), world.Run(0.2f), JumpOntoWall();
         }},
        {"flight", [this] { Press(InputType::Ability1); }},
    };
    for (const Mode& mode : modes)
    {
        mode.begin();
        world.Run(0.2f);
        EXPECT_FALSE(Is<IDefaultPlayerActor>()) << mode.name;
        Player().CallDie();
        ExpectCanWalk(mode.name);

        mode.begin();
        world.Run(0.2f);
        Bean<ICurrentActorProcessor>().GetCurrentActor()->OnQuestRestart();
        Player().TeleportPlayer({}, {}, true);
        ExpectCanWalk(mode.name);
    }
}

// Whatever is pressed and whatever happens, the player can walk afterwards. Another --gtest_random_seed plays another
// course.
TEST_F(PlayerActorTest, NoCourseOfEventsLeavesThePlayerStuck)
{
    std::mt19937 random(GTEST_FLAG_GET(random_seed));
    const auto pick = [&](int count) { return static_cast<int>(random() % count); };
    const std::vector<std::function<void()>> events{
        [&] { Press(InputType::Interact); },
        [&] { Press(InputType::Parachute); },
        [&] { Press(InputType::SelfieStick); },
        [&] { Press(InputType::DoSelfie); },
        [&] { Press(InputType::Jump); },
        [&] { Hold(InputType::VerticalMove, pick(3) - 1.0f); },
        [&] { Hold(InputType::HorizontalMove, pick(3) - 1.0f); },
        [&] {
            Player().TeleportPlayer({0, pick(2) * 60.0f, 0}, {}, pick(2) == 0);
        },
        [&] {
            Bean<ICurrentActorProcessor>().PlayerStepOnJumper({0, 12, 3});
        },
        [&] { Player().DressPlayerModel(); },
        [&]
        {
            const int id = Player().GetPlayerID();
            Player().Hit({.ownerId = id, .otherId = -1, .damage = 10.0f * pick(6), .damageType = DamageType::Bullet});
        },
        [&] {
            Bean<ICurrentActorProcessor>().PlayerExplode({0, 1, 1}, DamageType::Simple, 60, ForceMode::Impulse);
        },
        [&]
        {
            constexpr const char* Abilities[] = {"Drone", "EyeLaser", "Fly", "Rope", "Telekinesis", "WallClimbing"};
            const char* ability = Abilities[pick(static_cast<int>(std::size(Abilities)))];
            if (Bean<ISlotsManager>().IsItemEquipped(ability))
                Bean<ISlotsManager>().UnequipItem(ability);
            else
                Bean<ISlotsManager>().EquipItem(ability);
        },
        [&] { Hold(InputType::Ability1, static_cast<float>(pick(2))); },
        [&]
        {
            auto& inventory = Bean<IInventoryManager>();
            if (inventory.CanChangeWeapon())
                inventory.EquipQuestWeapon("Weapon/Rifle/MA");
            else
                inventory.UnequipQuestWeapon();
        },
        [&] { Hold(InputType::Shoot, static_cast<float>(pick(2))); },
    };
    for (int round = 0; round < 6; ++round)
    {
        std::string course;
        for (int i = 0; i < 15; ++i)
        {
            const int event = pick(static_cast<int>(events.size()));
            course += std::to_string(event) + " ";
            events[event]();
            world.Run(0.05f * static_cast<float>(pick(20)));
        }
        Hold(InputType::VerticalMove, 0.0f);
        Hold(InputType::HorizontalMove, 0.0f);
        Hold(InputType::Ability1, 0.0f);
        Hold(InputType::Shoot, 0.0f);
        if (Is<ISkateBoardPlayerActor>() || Is<ISelfieStickPlayerActor>() || Is<IParachutePlayerActor>() ||
            Is<IFlyPlayerActor>() || Is<IWallClimbPlayerActor>())
            Bean<ICurrentActorProcessor>().GetCurrentActor()->OnQuestRestart(); // these would go on for long
        ExpectCanWalk(course.c_str());
    }
}

TEST_F(PlayerActorTest, WhoStrikesOverAnEdgeFalls)
{
    SceneObject& edge = SceneObject::Create("Edge");
    edge.SetPosition({0.0f, 3.0f, 0.0f});
    edge.Add<BoxCollider>().SetSize({4.0f, 0.5f, 4.0f});
    Player().TeleportPlayer({0.0f, 3.3f, 0.0f}, {}, true);
    Hold(InputType::Aim, 1.0f);
    world.Run(1.0f);
    ASSERT_GT(Player().GetPlayerPosition().y, 3.0f);
    edge.Destroy();
    world.Run(1.5f);
    EXPECT_NEAR(Player().GetPlayerPosition().y, 0.0f, 0.1f);
    Hold(InputType::Aim, 0.0f);
    ExpectCanWalk("blows at an edge");
}

TEST_F(PlayerActorTest, WhoArrivesAtAWallWithASpinHoldsOnThere)
{
    BuildHouse(0.7f, 12.0f);
    Equip("WallClimbing");
    JumpOntoWall();
    Rigidbody& body = *Player().GetCurrentPlayerPresenter().GetRigidbody();
    body.SetAngularVelocity({0.0f, -5.0f, 0.0f});
    world.Run(2.0f);
    EXPECT_TRUE(Is<IWallClimbPlayerActor>());
    EXPECT_NEAR(body.Object().Position().x, 0.0f, 0.5f);
}

TEST_F(PlayerActorTest, WhoJumpsAtAWallClimbsOntoItsRoof)
{
    BuildHouse(0.8f, 9.0f);
    Equip("WallClimbing");
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(1.0f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>()); // standing before it isn't enough

    JumpOntoWall();
    Hold(InputType::VerticalMove, 0.0f);
    world.Run(0.5f);
    const float height = Player().GetPlayerPosition().y;
    world.Run(1.0f);
    EXPECT_NEAR(Player().GetPlayerPosition().y, height, 0.05f);
    EXPECT_NEAR(Player().GetPlayerPosition().z, 0.35f, 0.1f);

    Hold(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    Hold(InputType::VerticalMove, 0.0f);
    world.Run(0.5f);
    EXPECT_NEAR(Player().GetPlayerPosition().y, 9.0f, 0.1f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
}

TEST_F(PlayerActorTest, AJumpOffAWallLeadsAway)
{
    BuildHouse(0.8f, 30.0f);
    Equip("WallClimbing");
    JumpOntoWall();
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(1.0f);
    Hold(InputType::VerticalMove, 0.0f);
    Press(InputType::Jump);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    world.Run(0.45f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    EXPECT_LT(Player().GetPlayerPosition().z, -1.0f);
}

TEST_F(PlayerActorTest, ARopeTakesThePlayerToAWallAndThingsToThePlayer)
{
    BuildHouse(30.0f, 40.0f);
    SceneObject& balcony = SceneObject::Create("Balcony");
    balcony.SetPosition({0.0f, 7.5f, 0.0f});
    balcony.Add<BoxCollider>();
    Player().TeleportPlayer({0, 8, 0}, {}, true);
    Equip("Rope");
    world.Run(1.5f);
    Hold(InputType::Ability1, 1.0f);
    world.Run(0.05f);
    Hold(InputType::Ability1, 0.0f);
    const float stamina = Player().GetPlayerStamina();
    RunUntil([this] { return Is<IRopeFlyActor>(); });
    EXPECT_LT(Player().GetPlayerStamina(), stamina);
    world.Run(0.3f);
    EXPECT_NEAR(Player().GetPlayerVelocity().Length(), 24.0f, 0.1f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_GT(Player().GetPlayerPosition().z, 28.0f);

    SceneObject& crate = SceneObject::Create("Crate");
    crate.SetPosition({0.0f, 1.0f, 12.0f});
    crate.Add<BoxCollider>().SetSize({3.0f, 2.0f, 1.0f});
    Bean<IPDOManager>().AddProp(crate.Add<PseudoDynamicObject>());
    UseAbilityAhead();
    EXPECT_LT(crate.Position().z, 10.0f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());

    const int car = Park("Vehicle/Car/Cadilo", {}, {0.0f, 0.0f, 9.0f});
    UseAbilityAhead();
    Vector3 place;
    Quaternion rotation;
    ASSERT_TRUE(Bean<ITrafficManager>().GetVehiclePositionAndRotation(car, place, rotation));
    EXPECT_LT(place.z, 7.5f);
}

TEST_F(PlayerActorTest, TheRopeSetsThePlayerDownWhereHeHasRoom)
{
    Equip("Rope");
    SceneObject& pier = SceneObject::Create("Pier", Scenes::FindObject("Town"));
    pier.SetPosition({0.0f, 3.0f, 24.5f});
    pier.Add<BoxCollider>().SetSize({99.0f, 0.4f, 9.0f});
    for (const float distance : {0.3f, 0.6f, 1.0f})
    {
        Player().TeleportPlayer({0.0f, 0.0f, 20.0f - distance}, {}, true);
        world.Run(0.2f);
        dynamic_cast<IAvailableToRopeShootActor&>(Bean<IDefaultPlayerActor>())
            .StartRopeFly({0.0f, 3.0f, 20.0f}, -Vector3::Forward, *Scenes::FindComponent<RopeVisualController>());
        EXPECT_TRUE(Is<IRopeFlyActor>());
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
        EXPECT_TRUE(HasRoomToStand(Player().GetPlayerPosition(), Player().GetGroundedLayerMask())) << distance;
    }
}

TEST_F(PlayerActorTest, NobodyLeavesTheFortThroughTheAir)
{
    GoToFort();
    Equip("Rope");
    Player().TeleportPlayer({0.0f, 0.0f, 12.0f}, {}, true);
    Hold(InputType::Vertical, -0.2f);
    RunUntil([this] { return Bean<ICameraManager>().GetGameCameraForward().y > 0.5f; });
    Hold(InputType::Vertical, 0.0f);
    Hold(InputType::Ability1, 1.0f);
    world.Run(1.5f);
    EXPECT_TRUE(Is<IDefaultPlayerActor>()) << "the rope holds on to the sky";
    Hold(InputType::Ability1, 0.0f);

    Equip("Fly");
    Press(InputType::Ability2);
    ASSERT_TRUE(Is<IFlyPlayerActor>());
    Hold(InputType::Sprint, 1.0f);
    world.Run(6.0f);
    EXPECT_LT(Player().GetPlayerPosition().Flat().Length(), 33.0f);
    EXPECT_GT(Player().GetPlayerPosition().y, 8.0f) << "he hasn't come to the walls' top";
    EXPECT_TRUE(Is<IFlyPlayerActor>()) << "he crashed against the air";
}

// From high above, the vaults' roofs are to be seen over the walls, and a rope holds on to them.
TEST_F(PlayerActorTest, NoRopePullsThePlayerOutOfTheFort)
{
    GoToFort();
    Equip("Rope");
    for (const float direction : {220.0f, 280.0f, 340.0f})
        for (const float distance : {24.0f, 27.0f})
        {
            const Quaternion outwards = Quaternion::Euler(0.0f, direction, 0.0f);
            Player().TeleportPlayer(outwards * Vector3{0.0f, 24.0f, distance}, outwards, true);
            Hold(InputType::Vertical, 0.4f);
            RunUntil([this] { return Bean<ICameraManager>().GetGameCameraForward().y < -0.65f; });
            Hold(InputType::Vertical, 0.0f);
            Hold(InputType::Ability1, 1.0f);
            RunUntil([this] { return Is<IRopeFlyActor>(); });
            Hold(InputType::Ability1, 0.0f);
            world.Run(4.0f);
            EXPECT_LT(Player().GetPlayerPosition().Flat().Length(), 33.0f) << direction << ", " << distance;
        }
}

TEST_F(PlayerActorTest, FlightGoesWhereThePlayerLooksUntilTheNextPress)
{
    Equip("Fly");
    Press(InputType::Ability1);
    world.Run(2.0f);
    EXPECT_GT(Player().GetPlayerPosition().y, 3.0f) << "takes off";
    Press(InputType::Ability1);
    Player().TeleportPlayer({0, 30, 0}, {}, true);
    Press(InputType::Ability1);
    EXPECT_TRUE(Is<IFlyPlayerActor>());
    world.Run(1.0f);
    const Vector3 start = Player().GetPlayerPosition();
    world.Run(1.0f);
    EXPECT_LT(Distance(Player().GetPlayerPosition(), start), 0.01f);

    const float view = Bean<ICameraManager>().GetGameCameraForward().y;
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(5.0f);
    EXPECT_NEAR(Player().GetPlayerVelocity().Length(), 14.0f, 0.1f);
    EXPECT_NEAR(Player().GetPlayerVelocity().y, 0.0f, 0.1f) << "level, unless the player looks up or down";
    EXPECT_NEAR(Bean<ICameraManager>().GetGameCameraForward().y, view, 0.02f); // keeps its height
    Hold(InputType::Sprint, 1.0f);
    world.Run(0.2f);
    EXPECT_NEAR(Player().GetPlayerVelocity().Length(), 32.0f, 0.1f);
    Hold(InputType::Sprint, 0.0f);
    Hold(InputType::VerticalMove, 0.0f);

    Press(InputType::Ability1);
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
    Press(InputType::Ability1);
    EXPECT_TRUE(Is<IFlyPlayerActor>());
    Bean<ISlotsManager>().UnequipItem("Fly");
    EXPECT_TRUE(Is<IDefaultPlayerActor>());
}

TEST_F(PlayerActorTest, AWallEndsAFlight)
{
    BuildHouse(40.0f, 30.0f);
    Equip("Fly");
    for (const float offset : {0.0f, 0.1f, 0.2f, 0.3f})
    {
        Player().TeleportPlayer({0, 5, offset}, {}, true);
        Press(InputType::Ability1);
        Hold(InputType::VerticalMove, 1.0f);
        RunUntil([this] { return Is<IRagdollPlayerActor>(); });
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_NEAR(Player().GetPlayerPosition().z, 39.5f, 1.0f);
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    }
}

// Near it he levels out, and the camera with him.
TEST_F(PlayerActorTest, WhoFlewOverARoofGoesOnLevel)
{
    BuildHouse(20.0f, 30.0f);
    Equip("Fly");
    for (const float height : {30.2f, 30.5f, 31.0f})
    {
        Player().TeleportPlayer({0, height, 0}, {}, true);
        Press(InputType::Ability1);
        Hold(InputType::VerticalMove, 1.0f);
        world.Run(10.0f);
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_GT(Player().GetPlayerPosition().z, 100.0f);
        EXPECT_NEAR(Player().GetPlayerPosition().y, height, 1.0f);
        Press(InputType::Ability1);
    }
}

// Each bit of new strength would be a jerk.
TEST_F(PlayerActorTest, WhoIsTooTiredToSprintFliesOnEvenly)
{
    Equip("Fly");
    Player().TeleportPlayer({0, 50, 0}, {}, true);
    Press(InputType::Ability1);
    Hold(InputType::Sprint, 1.0f);
    RunUntil([this] { return Player().GetPlayerVelocity().Length() > 30.0f; });
    RunUntil([this] { return Player().GetPlayerVelocity().Length() < 15.0f; });
    for (int frames = 0; frames < 600; ++frames)
    {
        world.RunFrame(1.0f / 60.0f);
        ASSERT_NEAR(Player().GetPlayerVelocity().Length(), 14.0f, 0.1f);
    }
    Hold(InputType::Sprint, 0.0f);
    world.Run(0.1f);
    Hold(InputType::Sprint, 1.0f);
    world.Run(0.1f);
    EXPECT_NEAR(Player().GetPlayerVelocity().Length(), 32.0f, 0.1f);
}

TEST_F(PlayerActorTest, WhomHousesHoldGetsOut)
{
    struct Case
    {
        const char* name;
        float gap; // metres between the two houses
        Vector3 place;
        float walk = 0.0f; // ahead
    };
    for (const Case& test :
         {Case{"in a house", 0.0f, {0, 0, 22}}, Case{"walking in one", 0.0f, {0, 0, 22}, 1.0f},
          Case{"between two", 0.2f, {0, 0, 22}}, Case{"over the gap between two", 0.3f, {0, 6.1f, 22}}})
    {
        SceneObject& houses = SceneObject::Create("Houses", Scenes::FindObject("Town"));
        for (const float side : {-1.0f, 1.0f})
        {
            auto& house = houses.Add<BoxCollider>();
            house.SetCentre({side * (5.0f + test.gap * 0.5f), 3, 30});
            house.SetSize({10, 6, 20});
        }
        Player().TeleportPlayer(test.place, {}, true);
        Hold(InputType::VerticalMove, test.walk);
        world.Run(2.5f);
        Hold(InputType::VerticalMove, 0.0f);
        EXPECT_TRUE(Bean<IDefaultPlayerActor>().IsOnGround()) << test.name;
        EXPECT_TRUE(HasRoomToStand(Player().GetPlayerPosition(), Player().GetGroundedLayerMask())) << test.name;
        houses.Destroy();
        ExpectCanWalk(test.name);
    }
}

TEST_F(PlayerActorTest, WhoeverComesBelowTheGroundIsBackOnIt)
{
    Equip("Fly");
    const auto expectReturn = [this]
    {
        Player().GetPlayerTransform().SetPosition({0.0f, -4.0f, 0.0f});
        world.Run(0.1f);
        EXPECT_GT(Player().GetPlayerPosition().y, -0.1f);
    };
    expectReturn();
    Press(InputType::Ability1);
    ASSERT_TRUE(Is<IFlyPlayerActor>());
    expectReturn();
    KnockPlayerDown();
    ASSERT_TRUE(Is<IRagdollPlayerActor>());
    expectReturn();
}

TEST_F(PlayerActorTest, WhoWalksAgainstAWallStaysThere)
{
    BuildHouse(2.0f, 9.0f);
    Hold(InputType::VerticalMove, 1.0f);
    world.Run(2.0f);
    const Vector3 place = Player().GetPlayerPosition();
    world.Run(3.0f);
    EXPECT_LT(Distance(Player().GetPlayerPosition(), place), 0.01f);
}

// Nothing stops him along them, and they are too near to each other to fall between them.
TEST_F(PlayerActorTest, AnImpactLandingEndsOnTwoEdgesToo)
{
    BuildCleft(8.0f);
    Equip("ImpactLanding");
    for (float height = 22.0f; height < 62.0f; height += 2.0f)
    {
        FallFrom(height);
        RunUntil([this] { return Is<IImpactLandingPlayerActor>(); });
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
        EXPECT_NEAR(Player().GetPlayerPosition().y, 8.0f, 0.2f) << height;
    }
}

TEST_F(PlayerActorTest, AnImpactLandingGoesOnPastALedge)
{
    SceneObject& house = SceneObject::Create("House", Scenes::FindObject("Town"));
    house.SetPosition({5.15f, 4.0f, 0.0f});
    house.Add<BoxCollider>().SetSize({10.0f, 8.0f, 80.0f});
    Equip("ImpactLanding");
    for (float height = 22.0f; height < 42.0f; height += 2.0f)
    {
        FallFrom(height);
        RunUntil([this] { return Is<IImpactLandingPlayerActor>(); });
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
        EXPECT_LT(Player().GetPlayerPosition().y, 0.5f) << height;
    }
}

TEST_F(PlayerActorTest, AnImpactLandingHurtsOnlyWhatIsNear)
{
    Equip("ImpactLanding");
    for (int fall = 0; fall < 2; ++fall)
    {
        FallFrom(40.0f);
        SceneObject& crate = SceneObject::Create("Crate");
        crate.SetPosition(Player().GetPlayerPosition().Flat() + Vector3{0.0f, 0.5f, 12.0f});
        crate.Add<BoxCollider>();
        crate.Add<Rigidbody>().SetMass(25.0f);
        RunUntil([this] { return Is<IImpactLandingPlayerActor>(); });
        crate.SetPosition(Player().GetPlayerPosition().Flat() + Vector3{0.0f, 0.5f, 3.0f});
        const float distance = crate.Position().z;
        RunUntil([this] { return Is<IDefaultPlayerActor>(); });
        EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
        EXPECT_GT(crate.Position().z, distance + 0.5f);
        world.Run(0.5f);
        EXPECT_TRUE(Is<IDefaultPlayerActor>());
    }
}
