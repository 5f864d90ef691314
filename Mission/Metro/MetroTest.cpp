#include "Common/Map/IMapManager.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Sound/SoundInfo.h"
#include "Mission/Ability/Drone/DronePresenter.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Dialog/CompleteDialog.h"
#include "Mission/Dialog/IDialogView.h"
#include "Mission/Metro/IMetroManager.h"
#include "Mission/Metro/MetroStation.h"
#include "Mission/Player/IPlayerLeisure.h"
#include "Mission/Testing/MissionTest.h"

// Two stations: one comes out of the first at x = 105, of the second at x = 205.
class MetroTest : public MissionTest
{
protected:
    MetroTest()
        : MissionTest(
              R"(, {"name": "Metro", "MetroStationsHelper": {"metroStations": ["./Near", "./Far"]}, "children": [
              {"name": "Near", "position": [100, 0, 0], "template": "/City/MetroStation", "children": [{"name": "Exit", "position": [5, 0, 0]}]},
              {"name": "Far", "position": [200, 0, 0], "template": "/City/MetroStation", "children": [{"name": "Exit", "position": [5, 0, 0]}]}]})")
    {
    }

    void EnterNearStation()
    {
        Player().TeleportPlayer({100, 0.2f, 1}, {}, true);
        world.Run(1.0f);
        EXPECT_FALSE(CanBeHurt());
    }

    bool CanBeHurt()
    {
        const float before = Player().GetPlayerHP();
        const int id = Player().GetPlayerID();
        Player().Hit({.ownerId = id, .otherId = -1, .damage = 1, .damageType = DamageType::Bullet});
        return Player().GetPlayerHP() < before;
    }

    void WaitForMap()
    {
        RunUntil([] { return Time::Scale() == 0.0f; });
    }

    bool PlaysMusicOfTheMenu()
    {
        const AudioClip* music = &Bean<IDatabaseManager>().GetInfo<SoundInfo>("Music/MenuMusic").GetRandomClip();
        return std::ranges::any_of(Scenes::FindComponents<AudioSource>(), [=](const AudioSource* source)
                                   { return source->IsPlaying() && source->Clip() == music; });
    }

    void ExpectToComeOutAt(float x)
    {
        RunUntil([&] { return std::abs(Player().GetPlayerPosition().x - x) < 0.5f; });
        world.Run(1.0f);
        EXPECT_TRUE(CanBeHurt());
        EXPECT_EQ(Time::Scale(), 1.0f);
        EXPECT_TRUE(Bean<IDefaultView>().IsActive()) << "the back key needs it";
    }
};

TEST_F(MetroTest, BringsThePlayerToTheChosenStation)
{
    Bean<ISlotsManager>().EquipItem("Drone");
    EnterNearStation();
    EXPECT_FALSE(Bean<IPlayerLeisure>().HasLeisure()) << "no window opens over the film";
    WaitForMap();
    EXPECT_FALSE(PlaysMusicOfTheMenu());
    Bean<IMetroManager>().OnChangeStation(Scenes::FindComponent<MetroStationsHelper>()->MetroStations()[1]->Id);
    EXPECT_FALSE(PlaysMusicOfTheMenu());
    EXPECT_FALSE(CanBeHurt());
    ExpectToComeOutAt(205);
    const auto* drone = Scenes::FindComponent<DronePresenter>();
    ASSERT_TRUE(drone);
    EXPECT_LT(Distance(drone->Object().Position(), Player().GetPlayerPosition()), 5.0f) << "stays with him";
}

TEST_F(MetroTest, LetsNobodyInTheStreetDisturbTheFilm)
{
    EnterNearStation();
    KnockPlayerDown();
    Bean<IDefaultView>().Open(); // as of one who gets up
    world.Run(0.1f);
    EXPECT_FALSE(Bean<IDefaultView>().IsActive());
    WaitForMap();
}

TEST_F(MetroTest, LeadsBackToTheStreetWithoutAChoice)
{
    for (int visit = 0; visit < 2; ++visit)
    {
        EnterNearStation();
        WaitForMap();
        Bean<ICanvasManager>().OpenSceneView();
        ExpectToComeOutAt(105);
    }
}

// As a quest does that begins where he comes out.
TEST_F(MetroTest, LetsSomebodySpeakToThePlayerInTheFilm)
{
    CompleteDialog dialog;
    dialog.replics = {{.replicaKey = "Hint1"}};
    for (const float readingTime : {1.0f, 12.0f}) // or until after its end
    {
        EnterNearStation();
        WaitForMap();
        Bean<ICanvasManager>().OpenSceneView();
        world.Run(0.5f);
        bool isOver = false;
        Bean<IDialogView>().OpenWithDialog(dialog, [&] { isOver = true; });
        world.Run(readingTime);
        EXPECT_TRUE(Bean<IDialogView>().IsActive());
        Bean<IDialogUIController>().OnContinueClick();
        EXPECT_TRUE(isOver);
        ExpectToComeOutAt(105);
    }
}

TEST_F(MetroTest, ProtectsThePlayerBesideHisQuest)
{
    Player().FreezeHp(true); // as a quest does
    EnterNearStation();
    WaitForMap();
    Bean<ICanvasManager>().OpenSceneView();
    RunUntil([&] { return std::abs(Player().GetPlayerPosition().x - 105.0f) < 0.5f; });
    world.Run(1.0f);
    EXPECT_FALSE(CanBeHurt()) << "the quest goes on";

    EnterNearStation();
    Player().FreezeHp(false); // the quest has ended
    EXPECT_FALSE(CanBeHurt()) << "the ride goes on";
}

TEST_F(MetroTest, LetsGoOfTheDead)
{
    EnterNearStation();
    Player().Shelter(false); // somebody else saw to that
    Player().CallDie();
    RunUntil([&] { return Player().IsAlive(); });
    world.Run(10.0f);
    EXPECT_TRUE(CanBeHurt());
    EXPECT_EQ(Time::Scale(), 1.0f);
}

// In the middle of either cutscene.
TEST_F(MetroTest, LetsGoOfWhoeverIsTakenElsewhere)
{
    for (bool comesOut : {false, true})
    {
        EnterNearStation();
        if (comesOut)
        {
            WaitForMap();
            Bean<ICanvasManager>().OpenSceneView();
            world.Run(1.0f);
        }
        Player().TeleportPlayer({-50, 0, 0}, {}, true);
        world.Run(12.0f);
        EXPECT_NEAR(Player().GetPlayerPosition().x, -50, 0.5f);
        EXPECT_TRUE(CanBeHurt());
        EXPECT_EQ(Time::Scale(), 1.0f);
    }
}

TEST_F(MetroTest, EndsWithTheMission)
{
    for (const char* mode : {"Tutorial", "GlobalGame"})
    {
        EnterNearStation();
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(mode);
        world.Run(12.0f);
        EXPECT_EQ(Time::Scale(), 1.0f);
        EXPECT_TRUE(CanBeHurt());
    }
}
