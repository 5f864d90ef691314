#include "Mission/Actor/PlayerActor.h"

#include "Common/Input/IInputManager.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/FreeFallActor/IFreeFallPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/ParachuteActor/IParachutePlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Actor/SelfiePlayerActor/ISelfieStickPlayerActor.h"
#include "Mission/Actor/SkateBoardActor/ISkateBoardPlayerActor.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Player/PlayerModelHelper.h"
#include "Mission/Testing/MissionTest.h"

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

    void Press(InputType type)
    {
        Bean<IInputManager>().RaiseInputEvent(type, 1.0f);
        Bean<IInputManager>().RaiseInputEvent(type, 0.0f);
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
        for (int seconds = 0; seconds < 30 && !isCalm(); ++seconds)
            world.Run(1.0f);
        EXPECT_TRUE(isCalm()) << before;
        world.Run(0.5f);
        const SceneObject& body = Player().GetPlayerTransform();
        EXPECT_GT(body.Up().y, 0.99f) << before;
        const Vector3 start = body.Position();
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
        world.Run(1.5f);
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 0.0f);
        EXPECT_GT(Distance(body.Position(), start), 2.0f) << before;
        EXPECT_EQ(Time::Scale(), 1.0f) << before;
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

    // To the right, leaning that way.
    Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, 1.0f);
    world.Run(1.0f);
    EXPECT_GT(Player().GetPlayerVelocity().x, 2.0f);
    const SceneObject& body = Player().GetPlayerTransform();
    EXPECT_GT(Dot(body.Up(), Cross(Vector3::Up, body.Forward())), 0.05f);
    Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, 0.0f);
    Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_EQ(Player().GetPlayerHP(), Player().GetPlayerMaxHP());
}

TEST_F(PlayerActorTest, WithoutAParachuteTheGroundHurtsOnce)
{
    Bean<ISlotsManager>().UnequipItem("Clothes/Parachutes/Infantry");
    FallFrom(40.0f);
    Press(InputType::Parachute);
    EXPECT_TRUE(Is<IFreeFallPlayerActor>());
    RunUntil([this] { return Is<IRagdollPlayerActor>(); });
    EXPECT_NEAR(Player().GetPlayerHP(), 65.0f, 3.0f);
}

TEST_F(PlayerActorTest, ABoardRollsAndGoesBackOnTheBack)
{
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardChest));
    Press(InputType::Interact);
    EXPECT_TRUE(Is<ISkateBoardPlayerActor>());
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardFoot));
    Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 1.0f);
    world.Run(4.0f);
    EXPECT_GT(Player().GetPlayerVelocity().z, 6.0f);
    Press(InputType::Interact);
    EXPECT_LT(Player().GetPlayerVelocity().Length(), 0.1f);
    RunUntil([this] { return Is<IDefaultPlayerActor>(); });
    EXPECT_TRUE(HasBoardAt(ClothesSlot::SkateBoardChest));
    EXPECT_FALSE(HasBoardAt(ClothesSlot::SkateBoardFoot));
}

TEST_F(PlayerActorTest, NothingOfAModeRemainsHoweverItEnds)
{
    struct Mode
    {
        const char* name;
        std::function<void()> begin;
    };
    const std::vector<Mode> modes{
        {"free fall", [this] { FallFrom(60.0f); }},
        {"parachute", [this] { FallFrom(60.0f), Press(InputType::Parachute); }},
        {"skateboard", [this] { Press(InputType::Interact); }},
        {"photo", [this] { Press(InputType::SelfieStick), world.Run(0.5f), Press(InputType::DoSelfie); }},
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
        [&] { Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, pick(3) - 1.0f); },
        [&] { Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, pick(3) - 1.0f); },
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
        Bean<IInputManager>().RaiseInputEvent(InputType::VerticalMove, 0.0f);
        Bean<IInputManager>().RaiseInputEvent(InputType::HorizontalMove, 0.0f);
        if (Is<ISkateBoardPlayerActor>() || Is<ISelfieStickPlayerActor>() || Is<IParachutePlayerActor>())
            Bean<ICurrentActorProcessor>().GetCurrentActor()->OnQuestRestart(); // these would go on for long
        ExpectCanWalk(course.c_str());
    }
}
