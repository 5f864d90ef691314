#include "Bindero/Core/SceneContext.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Text.h"
#include "Engine/Testing/Finger.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"

namespace
{
// The game itself, from its first start on.
class TutorialTest : public ServicesTest
{
protected:
    void Start(float seconds)
    {
        world.LoadScene("Menu");
        world.Run(seconds);
    }
    bool IsActive() { return Bean<ITutorialManager>().IsTutorialActive(); }
    bool Says(std::string_view key)
    {
        return Bean<ITutorialManager>().IsTutorialShowing() &&
               Scenes::FindObject("Lessons/Tutorial/Words/Text")->Get<Text>()->GetText() ==
                   Bean<ILocalizationManager>().Translate(key);
    }
    void Tap(const std::string& control)
    {
        Finger::Hold(world, control, 0.1f);
        world.Run(0.5f);
    }

    bool OpensMenuByBackKey()
    {
        Input::PressKey("Escape");
        world.RunFrame(0.02f);
        Input::ReleaseKey("Escape");
        world.RunFrame(0.02f);
        return Scenes::FindObject("Screens/Main")->IsActiveInHierarchy();
    }
};
}

TEST_F(TutorialTest, SkippingItLeadsIntoTheCity)
{
    Start(6.0f);
    EXPECT_TRUE(IsActive());
    EXPECT_TRUE(Bean<ITutorialManager>().IsTutorialShowing());
    EXPECT_FALSE(OpensMenuByBackKey());

    Bean<ITutorialManager>().SkipTutorial();
    world.Run(6.0f);
    EXPECT_FALSE(IsActive());
    EXPECT_EQ(Bean<IGameModeManager>().CurrentGameMode(), GameModeType::GlobalGame);
    EXPECT_TRUE(OpensMenuByBackKey());
}

TEST_F(TutorialTest, SkipLiesOverNeitherThePauseMenuNorAReward)
{
    const auto offersSkip = []
    {
        return Scenes::FindObject("Lessons/Tutorial/Safe/Skip")->IsActiveInHierarchy() ||
               Scenes::FindObject("Lessons/Tutorial/Safe/SkipAll")->IsActiveInHierarchy();
    };
    Start(6.0f);
    Input::PressKey("W");
    world.Run(1.5f);
    Input::ReleaseKey("W");
    Bean<ITutorialManager>().SideRelease();
    Input::PressKey("Left Ctrl"); // he has found the button, and the step waits for the end of the fight
    world.Run(0.6f);
    Input::ReleaseKey("Left Ctrl");
    for (float seconds : {0.1f, 16.0f})
    {
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        world.Run(seconds);
        EXPECT_FALSE(offersSkip());
        Bean<ICanvasManager>().OpenSceneView();
        world.Run(0.1f);
        EXPECT_TRUE(offersSkip());
    }
    SceneContext::Instance().GetBean<IQuestManager>().CompleteCurrentQuest();
    world.Run(0.5f);
    EXPECT_TRUE(Scenes::FindObject("Hud/Rewards")->IsActiveInHierarchy());
    EXPECT_FALSE(offersSkip());
}

TEST_F(TutorialTest, WhoPlaysByKeysLearnsToLookByMouse)
{
    Start(6.0f);
    Input::PressKey("W");
    world.Run(1.5f);
    Input::ReleaseKey("W");
    EXPECT_TRUE(Says("Tutorial/LookByMouse"));
}

TEST_F(TutorialTest, WhoLeavesInTheMiddleFindsTheOrdinaryGame)
{
    Start(6.0f);
    EndProgram();
    Start(1.0f);
    EXPECT_FALSE(IsActive());
    EXPECT_TRUE(Scenes::FindObject("Screens/Main")->IsActiveInHierarchy());
    Bean<IGameModeManager>().ContinueGame();
    world.Run(6.0f);
    EXPECT_EQ(Bean<IGameModeManager>().CurrentGameMode(), GameModeType::GlobalGame);
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, LessonsBeginAnewWithTheirQuest)
{
    Start(6.0f);
    Input::PressKey("W");
    world.Run(1.5f);
    Input::ReleaseKey("W");
    const auto lesson = [] { return Scenes::FindObject("Lessons/Tutorial/Words/Text")->Get<Text>()->GetText(); };
    const std::string first = lesson();
    for (int i = 0; i < 2; ++i)
        Bean<ITutorialManager>().SideRelease();
    EXPECT_NE(lesson(), first);

    SceneContext::Instance().GetBean<IQuestManager>().AbortCurrentQuest(true);
    world.Run(3.0f);
    EXPECT_EQ(lesson(), first);
    EXPECT_TRUE(SceneContext::Instance().GetBean<IQuestManager>().HasQuest());
    EXPECT_TRUE(Bean<ITutorialManager>().IsTutorialShowing());
}

TEST_F(TutorialTest, WhoeverDoesALaterStepFirstHasDoneIt)
{
    Start(6.0f);
    for (int i = 0; i < 3; ++i) // he walked, fought and drove in ways that no step noticed
        Bean<ITutorialManager>().SideRelease();
    EXPECT_TRUE(Says("Tutorial/Map"));
    Bean<IStorageManager>().SetItemCount("Currency/Money", 1000);
    Tap("Hud/Game/Safe/Shop");
    EXPECT_TRUE(Says("Tutorial/Shoes"));
    Tap("Screens/Shop/Safe/Info/Actions/Buy");
    EXPECT_LT(Bean<IStorageManager>().Money(), 1000);
    EXPECT_TRUE(Says("Tutorial/Play"));
    Tap("Screens/Toolbar/Safe/Navigation/Menu");
    Tap("Screens/Main/Safe/Middle/Play"); // another way back
    EXPECT_FALSE(IsActive());
    EXPECT_EQ(Bean<IGameModeManager>().CurrentGameMode(), GameModeType::GlobalGame);

    world.Run(6.0f);
    Bean<ISlotsManager>().UnequipItem("Kick");
    Bean<ITutorialManager>().RunCustomScenario("EquipKickAbilityTutorial");
    Tap("Hud/Game/Safe/Shop");
    EXPECT_TRUE(Says("Tutorial/Abilities"));
    Tap("Screens/Shop/Safe/Info/Actions/Equip");
    EXPECT_TRUE(Says("Shop/ChooseSlot"));
    Tap("Screens/Shop/Safe/Abilities/Slots/Slot1");
    EXPECT_TRUE(Bean<ISlotsManager>().IsItemEquipped("Kick"));
    EXPECT_TRUE(Says("Tutorial/Return"));
    Tap("Screens/Toolbar/Safe/Navigation/Continue");
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, WhoeverSlipsOffAButtonHasNotFoundIt)
{
    Start(6.0f);
    for (int i = 0; i < 3; ++i)
        Bean<ITutorialManager>().SideRelease();
    for (const char* button : {"Hud/Game/Safe/Vitals/Map", "Hud/Game/Safe/Shop"})
    {
        Input::Press(0, Finger::MiddleOf(button));
        world.RunFrame(0.02f);
        Input::Move(0, Finger::MiddleOf("Lessons"));
        world.RunFrame(0.02f);
        Input::Release(0);
        world.Run(0.5f);
        EXPECT_TRUE(Says("Tutorial/Map")) << button;
    }
    Tap("Hud/Game/Safe/Vitals/Map");
    EXPECT_TRUE(Says("Tutorial/Return"));
}

TEST_F(TutorialTest, ATapThatOpensNothingLeavesTheLesson)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    world.Run(6.0f);
    Bean<ITutorialManager>().RunCustomScenario("TakeWeaponTutorial");
    Input::PressKey("Left Ctrl");
    world.Run(0.1f);
    Tap("Hud/Game/Safe/Weapon"); // in the midst of a blow
    EXPECT_TRUE(Says("Tutorial/TakeWeapon"));
    Input::ReleaseKey("Left Ctrl");
    world.Run(2.0f);
    Tap("Hud/Game/Safe/Weapon");
    EXPECT_TRUE(Scenes::FindObject("Hud/WeaponSelector")->IsActive());
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, AListStaysWhereTheLessonPoints)
{
    Start(6.0f);
    for (int i = 0; i < 3; ++i)
        Bean<ITutorialManager>().SideRelease();
    Tap("Hud/Game/Safe/Shop");
    const std::string shoes = "Screens/Shop/Safe/Categories/Column/Shoes";
    const auto drag = [&]
    {
        const Vector2 start = Finger::MiddleOf("Screens/Shop/Safe/Categories");
        Input::Press(0, start);
        for (int i = 1; i <= 20; ++i)
        {
            Input::Move(0, start + Vector2{0.0f, 10.0f * static_cast<float>(i)});
            world.RunFrame(0.02f);
        }
        Input::Release(0);
        world.Run(1.0f);
        return Distance(Finger::MiddleOf(shoes), start);
    };
    EXPECT_TRUE(Says("Tutorial/Shoes"));
    Tap("Screens/Shop/Safe/Categories/Column/Legs");
    Tap("Screens/Shop/Safe/Categories/Column/Accessory");
    EXPECT_TRUE(Says("Tutorial/Shoes"));
    EXPECT_LT(drag(), 5.0f);
    EXPECT_TRUE(Says("Tutorial/Shoes")) << "a swipe is no tap";
    Tap(shoes);
    EXPECT_TRUE(Says("Tutorial/Buy"));
    EXPECT_GT(drag(), 50.0f);
}

TEST_F(TutorialTest, WhoeverLeavesTheShopHasDoneWithIt)
{
    Start(6.0f);
    for (int i = 0; i < 3; ++i)
        Bean<ITutorialManager>().SideRelease();
    Tap("Hud/Game/Safe/Vitals/Map");
    EXPECT_TRUE(Says("Tutorial/Return"));
    Tap("Screens/Toolbar/Safe/Navigation/Continue");
    EXPECT_TRUE(Says("Tutorial/Shop"));
    Tap("Hud/Game/Safe/Vitals/Map");
    Tap("Screens/Toolbar/Safe/Navigation/Continue");
    EXPECT_TRUE(Says("Tutorial/Shop"));
    Tap("Hud/Game/Safe/Shop");
    Tap("Screens/Toolbar/Safe/Navigation/Continue");
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, UnknownScenariosDontHoldTheGameBack)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    Bean<ITutorialManager>().RunCustomScenario("Nowhere");
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, ALessonEndsWithItsMission)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    world.Run(6.0f);
    Bean<ISlotsManager>().UnequipItem("Kick");
    Bean<ITutorialManager>().RunCustomScenario("EquipKickAbilityTutorial");
    EXPECT_TRUE(IsActive());
    Bean<IGameModeManager>().RunGameMode(GameModeType::ArenaBoss1);
    world.Run(4.0f);
    EXPECT_FALSE(IsActive());
    EXPECT_TRUE(OpensMenuByBackKey());
}

TEST_F(TutorialTest, TheFirstGunIsExplainedOnceInAQuietMoment)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    world.Run(6.0f);
    auto& view = SceneContext::Instance().GetBean<ICommonGameView>();
    EXPECT_TRUE(view.HasQuestTask()); // the next quest's name, which comes first
    auto& police = SceneContext::Instance().GetBean<IPoliceManager>();
    const auto commitCrime = [&]
    {
        const Vector3 here = SceneContext::Instance().GetBean<IPlayerManager>().GetPlayerPosition();
        for (int i = 0; i < 10; ++i)
            police.PlayerCreateCriminal(Criminal::KillNPC, -1, here);
    };
    commitCrime();
    Bean<ISlotsManager>().EquipItem("Weapon/Pistol/P20");
    world.Run(6.0f);
    EXPECT_FALSE(IsActive());
    police.ResetCriminalPoints();
    world.Run(6.0f);
    EXPECT_FALSE(IsActive());
    world.Run(6.0f);
    EXPECT_TRUE(Bean<ITutorialManager>().IsTutorialShowing());
    EXPECT_FALSE(view.HasQuestTask());

    commitCrime();
    world.Run(1.0f);
    EXPECT_FALSE(IsActive());
    police.ResetCriminalPoints();
    world.Run(6.0f);
    EXPECT_TRUE(IsActive());

    Input::PressKey("Left Ctrl");
    world.Run(0.5f);
    Input::ReleaseKey("Left Ctrl");
    police.ResetCriminalPoints();
    world.Run(8.0f);
    EXPECT_FALSE(IsActive());
}

TEST_F(TutorialTest, WhoPutsHisEmptyGunAwayIsToldWhereToGetRounds)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    world.Run(6.0f);
    Bean<IStorageManager>().SetItemCount("Ammo/9mm", 0);
    Bean<IStorageManager>().SetItemCount("Weapon/Pistol/P20", 1);
    Bean<ISlotsManager>().EquipItem("Weapon/Pistol/P20");
    Input::PressKey("Left Ctrl");
    world.Run(0.1f);
    Input::ReleaseKey("Left Ctrl");
    world.Run(16.0f);
    EXPECT_TRUE(Says("Tutorial/BuyAmmo"));
    Tap("Hud/Game/Safe/Shop");
    EXPECT_TRUE(Says("Tutorial/Buy"));
}
