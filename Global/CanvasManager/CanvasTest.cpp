#include "Engine/Interface/Canvas.h"
#include "Engine/Device/Device.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/Button.h"
#include "Engine/Picture/Light.h"
#include "Engine/Sound/AudioSource.h"
#include "Engine/Time/Time.h"
#include "Engine/Window/Screen.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/CanvasManager/SafeAreaCanvas.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/ServicesTest.h"

#include <chrono>
#include <thread>

namespace
{
// The game itself, from its menu into its city.
class CanvasTest : public ServicesTest, public Tracked
{
protected:
    void StartGame() { world.LoadScene("Menu"); }

    void StartInMenu()
    {
        StartGame();
        Bean<IPreferenceManager>().SaveValue(TutorialIsPassedKey, true);
        EndProgram();
        StartGame();
        world.Run(0.5f);
    }

    void PressBack()
    {
        Input::PressKey("Escape");
        world.RunFrame(0.02f);
        Input::ReleaseKey("Escape");
        world.RunFrame(0.02f);
    }

    bool IsMenuShown() { return Scenes::FindObject("Screens")->Get<Canvas>()->IsEnabled(); }
    bool IsGameShown()
    {
        const SceneObject* display = Scenes::FindObject("Hud/Game");
        return display && display->IsActiveInHierarchy();
    }
    bool IsHeard(const std::string& clip)
    {
        std::vector<AudioSource*> sources = Scenes::FindComponents<AudioSource>();
        return std::ranges::any_of(sources, [&](const AudioSource* source)
                                   { return source->IsPlaying() && source->Clip() == &Assets::Get<AudioClip>(clip); });
    }
    bool IsLoading() { return Bean<ILoadingUIController>().HasLoading(); }
};
}

TEST_F(CanvasTest, TheFirstPlayBeginsWithoutTheMenu)
{
    StartGame();
    world.Run(0.1f);
    EXPECT_FALSE(IsMenuShown());
    EXPECT_TRUE(IsLoading());
    world.Run(5.0f);
    EXPECT_EQ(Bean<IGameModeManager>().CurrentGameMode(), "Tutorial");
    EXPECT_EQ(Bean<ILoadSceneManager>().GetCurrentLocationName(), "MainLocation");
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(IsGameShown());
}

TEST_F(CanvasTest, TheGameStandsStillWhileTheMenuIsOpen)
{
    StartInMenu();
    EXPECT_TRUE(IsMenuShown());
    EXPECT_FALSE(IsLoading());
    EXPECT_TRUE(IsHeard("Sounds/Evening Pier.ogg"));
    const Light* menuLight = Light::Current();

    Bean<ICanvasManager>().OpenSceneView();
    world.Run(5.0f);
    EXPECT_FALSE(IsMenuShown());
    EXPECT_TRUE(IsGameShown());
    EXPECT_EQ(Time::Scale(), 1.0f);
    EXPECT_NE(Light::Current(), menuLight);
    EXPECT_FALSE(IsHeard("Sounds/Evening Pier.ogg"));
    for (int i = 0; i < 1000 && !IsHeard("Sounds/Promenade.ogg"); ++i) // another thread finds out where one is
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        world.RunFrame(0.02f);
    }
    EXPECT_TRUE(IsHeard("Sounds/Promenade.ogg"));

    PressBack();
    EXPECT_TRUE(IsMenuShown());
    EXPECT_FALSE(IsGameShown());
    EXPECT_EQ(Time::Scale(), 0.0f);
    EXPECT_EQ(Light::Current(), menuLight);

    PressBack();
    EXPECT_FALSE(IsMenuShown());
    EXPECT_TRUE(IsGameShown());
    EXPECT_EQ(Time::Scale(), 1.0f);
}

TEST_F(CanvasTest, ACityThatCannotBeLoadedLeadsBackToTheMenuUntilItCan)
{
    const std::string city = ContentFiles::Read("Scenes/MainLocation");
    ContentFiles::Define("Scenes/MainLocation", "[");
    StartGame();
    const auto tryAgain = [this]
    {
        Scenes::FindObject("Dialogs/YesNo/Panel/First")->Get<Button>()->Click();
        EXPECT_EQ(Time::Scale(), 0.0f); // else the player falls on, since there is no ground yet
        world.Run(4.0f);
    };
    world.Run(5.0f);
    for (int i = 0; i < 8; ++i)
    {
        ExpectError("MainLocation");
        EXPECT_FALSE(IsLoading());
        EXPECT_TRUE(IsMenuShown());
        EXPECT_TRUE(Scenes::FindObject("Failure(Clone)"));
        tryAgain();
    }
    ExpectError("MainLocation");

    ContentFiles::Define("Scenes/MainLocation", city);
    tryAgain();
    EXPECT_FALSE(IsMenuShown());
    EXPECT_TRUE(IsGameShown());
    EXPECT_EQ(Time::Scale(), 1.0f);
    EXPECT_FALSE(Scenes::FindObject("Failure(Clone)"));
    EXPECT_EQ(Bean<IGameModeManager>().CurrentGameMode(), "Tutorial");
}

TEST_F(CanvasTest, ScreensMakeRoomForTheBanner)
{
    StartInMenu();
    auto& canvas = Bean<IGlobalCanvas>();
    EXPECT_EQ(canvas.GetBannerPanelSize(false), Vector2::Zero);
    // 5 % of 1280 pixels and 320 x 50 more, at 1.5 units a pixel.
    EXPECT_EQ(canvas.GetBannerPanelSize(true), Vector2(576.0f, 75.0f));
    canvas.CalculateSizeForBanner(true);
    EXPECT_NEAR(Scenes::FindObject("Screens/Main/Safe")->Get<LayoutRect>()->OffsetMin().y, 90.0f, 0.01f);
}

TEST_F(CanvasTest, TheDailyRewardCanBeCollectedAboveTheBannerOfASmallPhone)
{
    Screen::SetSize(568, 320);
    StartInMenu();
    Bean<IGlobalCanvas>().CalculateSizeForBanner(true);
    Scenes::FindObject("Screens/DailyReward")->SetActive(true);
    world.RunFrame(0.02f);
    const auto bottom = [](const char* name)
    { return Scenes::FindObject(name)->Get<LayoutRect>()->WorldCorners()[0].y; };
    EXPECT_GT(bottom("Screens/DailyReward/Safe/Panel/Accept"), 50.0f);
}

TEST_F(CanvasTest, PanelsKeepClearOfCutOuts)
{
    LoadScene(R"({"objects": [{"name": "Canvas", "components": ["Canvas", "SafeAreaCanvas"], "children": [
        {"name": "Both", "SafeAreaPanel": {}}, {"name": "Wide", "SafeAreaPanel": {"ignoreXChange": true}}]}]})");
    DeviceFacts device = Device::Facts();
    device.insets = {.left = 128.0f, .bottom = 72.0f};
    Device::SetFacts(device);
    Time::SetScale(0.0f);
    world.Run(11.0f);
    const auto anchors = [](const char* name)
    {
        const LayoutRect& rect = *Scenes::FindObject(name)->Get<LayoutRect>();
        return std::pair(rect.AnchorMin(), rect.AnchorMax());
    };
    EXPECT_EQ(anchors("Canvas/Both"), std::pair(Vector2(0.1f, 0.1f), Vector2::One));
    EXPECT_EQ(anchors("Canvas/Wide"), std::pair(Vector2(0.0f, 0.1f), Vector2::One));

    Screen::SetSize(720, 1280);
    device.insets = {.top = 128.0f};
    Device::SetFacts(device);
    world.RunFrame(0.02f);
    EXPECT_EQ(anchors("Canvas/Both"), std::pair(Vector2::Zero, Vector2(1.0f, 0.9f)));
    Device::SetFacts({});
}
