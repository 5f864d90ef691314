#include "Common/Cheat/ICheatView.h"
#include "Engine/Device/Application.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
// A developer taps around in the paused game.
class CheatMenuTest : public MissionTest
{
protected:
    CheatMenuTest() { Open(); }

    void Open()
    {
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        Bean<ICheatView>().Open();
    }
    void Tap(const std::string& button)
    {
        Pointer pointer;
        Scenes::FindObject("Screens/Cheats/" + button)->Get<Button>()->PointerClick(pointer);
        world.RunFrame(0.02f);
    }
    int Stars() { return Bean<IPoliceManager>().CurrentCriminalStars(); }
};
}

TEST_F(CheatMenuTest, GivesMoneyAndStars)
{
    if (!Application::IsDevelopmentBuild())
        GTEST_SKIP() << "Players can't cheat";
    const int money = Bean<IStorageManager>().Money();
    Tap("Safe/Sheet/Left/Money");
    EXPECT_EQ(Bean<IStorageManager>().Money(), money + 100000);
    for (int taps = 0; taps < 8; ++taps)
        Tap("Safe/Sheet/Right/Star");
    EXPECT_EQ(Stars(), Bean<IPoliceManager>().MaxCriminalStars());
    Tap("Safe/Sheet/Right/NoCops");
    EXPECT_EQ(Stars(), 0);
    for (const char* overlay : {"Fps", "Profiler", "Profiler", "Hide", "Hide"})
        Tap(std::string("Safe/Sheet/Right/") + overlay);
}

TEST_F(CheatMenuTest, FrozenHealthStays)
{
    Scenes::FindObject("Screens/Cheats/Safe/Sheet/Left/Health/Switch")->Get<Slider>()->SetValue(1.0f);
    Bean<ICanvasManager>().OpenSceneView();
    const float health = Player().GetPlayerHP();
    KnockPlayerDown();
    world.Run(2.0f);
    EXPECT_EQ(Player().GetPlayerHP(), health);
}

TEST_F(CheatMenuTest, TheMiddleOfTheMapIsWhereThePlayerGoes)
{
    const Vector3 start = Player().GetPlayerPosition();
    Tap("Safe/Sheet/Right/Teleport");
    Tap("Teleport/Cancel");
    Tap("Safe/Sheet/Right/Teleport");
    Tap("Teleport/Go");
    world.Run(0.5f);
    EXPECT_GT(Time::Scale(), 0.0f);
    const Vector3 end = Player().GetPlayerPosition();
    EXPECT_LT(Distance(start, end), 400.0f);
    EXPECT_NEAR(end.y, 0.0f, 0.5f);
}
