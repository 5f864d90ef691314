#include "Engine/Input/Input.h"
#include "Engine/Interface/Text.h"
#include "Engine/Window/Screen.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Mission/Camera/ICameraBehaviour.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Races/IRaceResultsUIController.h"
#include "Mission/Testing/DriverTest.h"

namespace
{
class DialogTest : public DriverTest
{
protected:
    static constexpr const char* Line = "Hud/Dialog/Safe/Line/";

    static bool IsShown(const std::string& part) { return Scenes::FindObject(Line + part)->IsActiveInHierarchy(); }
    static std::string Words() { return Scenes::FindObject(std::string(Line) + "Words")->Get<Text>()->GetText(); }

    void Open(std::vector<DialogReplica> replics, std::function<void()> then = nullptr)
    {
        dialog.replics = std::move(replics);
        Bean<IDialogView>().OpenWithDialog(dialog, std::move(then));
    }

    void Continue() { Bean<IDialogUIController>().OnContinueClick(); }

    // What the dialog takes away for a while.
    std::string World()
    {
        const auto& camera = Bean<ICameraManager>();
        return fmt::format("time {}, displays {}, controls {}, camera {} {} on {}", Time::Scale(),
                           Bean<ICommonGameView>().IsActive(), Bean<IDefaultView>().IsActive(),
                           camera.GetCurrentMode()->GetName(), camera.GetCurrentMode()->GetCurrentConfig(),
                           camera.GetFollowTarget()->Name());
    }

    CompleteDialog dialog;
};

TEST_F(DialogTest, GivesTheWorldBackHoweverItEnds)
{
    const std::string before = World();
    int ends = 0;
    const auto end = [&] { ++ends; };

    Open({{.replicaKey = "Hint1"}, {.replicaKey = "Hint2"}}, end);
    EXPECT_EQ(Time::Scale(), 0.0f);
    EXPECT_FALSE(Bean<ICommonGameView>().IsActive());
    EXPECT_NE(World(), before);
    EXPECT_EQ(Words(), Bean<ILocalizationManager>().Translate("Hint1"));
    Continue();
    EXPECT_EQ(Words(), Bean<ILocalizationManager>().Translate("Hint2"));
    EXPECT_EQ(ends, 0);
    Continue();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(World(), before);

    Open({{.replicaKey = "Hint1"}, {.replicaKey = "Hint2"}}, end);
    Bean<IDialogUIController>().OnExitClick();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(World(), before);

    // Whoever closes it doesn't wait for an answer.
    Open({{.replicaKey = "Hint1"}}, end);
    Bean<IDefaultView>().Open();
    EXPECT_FALSE(Bean<IDialogView>().IsActive());
    EXPECT_EQ(World(), before);
    Open({{.replicaKey = "Hint1"}}, end);
    Bean<IDialogView>().Close();
    Continue();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(World(), before);

    Open({}, end);
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(World(), before);
}

// Getting up, or off the board, ends in the middle of it.
TEST_F(DialogTest, WhoMovesOnMeanwhileGoesOnAsHimselfAfterwards)
{
    const std::string onFoot = World();
    const std::function<void()> beginnings[] = {
        [this] { KnockPlayerDown(); },
        [this]
        {
            PressInteract();
            world.Run(2.0f);
            PressInteract();
        },
    };
    for (const auto& begin : beginnings)
        for (float seconds = 0.0f;; seconds += 0.2f)
        {
            SCOPED_TRACE(seconds);
            begin();
            world.Run(seconds);
            if (IsWalking())
            {
                EXPECT_GT(seconds, 0.5f);
                break;
            }
            bool isOver = false;
            Open({{.replicaKey = "Hint1"}}, [&] { isOver = true; });
            world.Run(4.0f);
            EXPECT_TRUE(Bean<IDialogView>().IsActive());
            Continue();
            EXPECT_TRUE(isOver);
            RunUntil([this] { return IsWalking(); });
            EXPECT_EQ(World(), onFoot);
            world.Run(4.0f); // nobody falls again at once
        }
}

TEST_F(DialogTest, MayLeadToTheNextOne)
{
    const std::string before = World();
    CompleteDialog next;
    next.replics = {{.replicaKey = "Hint3"}, {.replicaKey = "Hint4"}};
    bool isOver = false;
    Open({{.replicaKey = "Hint1"}}, [&] { Bean<IDialogView>().OpenWithDialog(next, [&] { isOver = true; }); });
    Continue();
    EXPECT_EQ(Words(), Bean<ILocalizationManager>().Translate("Hint3"));
    Continue();
    EXPECT_FALSE(isOver);
    Continue();
    EXPECT_TRUE(isOver);
    EXPECT_EQ(World(), before);
}

TEST_F(DialogTest, WhoeverStillStrikesSkipsNothing)
{
    const auto strike = [this]
    {
        Input::Press(0, {Screen::Width() * 0.9f, Screen::Height() * 0.1f});
        world.Run(0.1f);
        Input::Release(0);
        world.Run(0.1f);
    };
    Open({{.replicaKey = "Hint1"}, {.replicaKey = "Hint2"}});
    for (int i = 0; i < 3; ++i)
        strike();
    EXPECT_EQ(Words(), Bean<ILocalizationManager>().Translate("Hint1"));
    world.Run(0.5f);
    strike();
    EXPECT_EQ(Words(), Bean<ILocalizationManager>().Translate("Hint2"));
    strike();
    EXPECT_FALSE(Bean<IDialogView>().IsActive());
}

TEST_F(DialogTest, ATapTooManyNeitherStrikesNorShoots)
{
    const auto isTriggerPulled = [this](float seconds)
    {
        bool isPulled = false;
        Input::Press(0, {Screen::Width() * 0.9f, Screen::Height() * 0.1f});
        for (float time = 0.0f; time < seconds; time += 0.02f)
        {
            world.RunFrame(0.02f);
            isPulled |= Player().IsAttacking() || Bean<IPlayerShootManager>().IsShooting();
        }
        Input::Release(0);
        world.Run(0.06f);
        return isPulled;
    };
    Bean<IInventoryManager>().SwitchWeapon(true); // a gun
    Open({{.replicaKey = "Hint1"}});
    world.Run(1.1f);
    for (int i = 0; i < 3; ++i)
    {
        EXPECT_FALSE(isTriggerPulled(0.1f));
        EXPECT_FALSE(Bean<IDialogView>().IsActive());
    }
    EXPECT_TRUE(isTriggerPulled(0.4f)) << "who holds it means it";
    world.Run(0.5f);
    EXPECT_TRUE(isTriggerPulled(0.1f));
}

TEST_F(DialogTest, ThoseFarAwayCallByPhone)
{
    const Vector3 player = Player().GetPlayerPosition();
    struct
    {
        DialogReplica replica;
        bool hasName;
        bool isCall;
    } cases[] = {{{.speakerNameKey = "Drone"}, true, false},
                 {{}, false, false},
                 {{.speakerNameKey = "Drone", .speakerType = SpeakerType::OnlyPhone}, false, true},
                 {{.speakerNameKey = "Drone",
                   .speakerType = SpeakerType::StaticPoint,
                   .speakerPosition = player + Vector3::Right * 9.9f,
                   .speakerDirection = Vector3::Right},
                  true,
                  false},
                 {{.speakerNameKey = "Drone",
                   .speakerType = SpeakerType::StaticPoint,
                   .speakerPosition = player + Vector3::Right * 10.1f,
                   .speakerDirection = Vector3::Right},
                  false,
                  true}};
    for (const auto& [replica, hasName, isCall] : cases)
    {
        Open({replica});
        EXPECT_EQ(IsShown("Speaker"), hasName);
        EXPECT_EQ(IsShown("Phone"), isCall);
        const bool isElsewhere = replica.speakerType == SpeakerType::StaticPoint && !isCall;
        EXPECT_NEAR(Distance(Bean<ICameraManager>().GetFollowTarget()->Position(), player), isElsewhere ? 9.9f : 0.0f,
                    0.1f);
        Continue();
    }
}

TEST_F(DialogTest, TheGameWaitsWhileTheResultsOfARaceAreShown)
{
    const std::string before = World();
    int ends = 0;
    Bean<IRaceResultsUIController>().ShowResults("1     Player\n", [&] { ++ends; });
    EXPECT_EQ(Time::Scale(), 0.0f);
    EXPECT_EQ(Scenes::FindObject("Hud/RaceResults/Safe/Panel/Places")->Get<Text>()->GetText(), "1     Player\n");
    Bean<IRaceResultsUIController>().OnContinueClick();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(World(), before);
}
}
