#include "Engine/Data/Templates.h"
#include "Engine/Picture/Sky.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Mission/Testing/MissionTest.h"
#include "Shaders/Weather/WeatherManager.h"

class DayTimeTest : public MissionTest
{
protected:
    DayTimeTest()
        : MissionTest(
              R"(, {"name": "Sky", "template": "/Environment/Sky", "components": [{"class": "Sky", "hour": 12.5, "dayMinutes": 48}]},
              {"name": "Weather", "template": "/Environment/Weather"})")
    {
    }

    void ComeBack()
    {
        const Ref<Sky> yesterday = Sky::Instance();
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::Tutorial);
        RunUntil([&] { return !yesterday && Sky::Instance() && Time::Scale() > 0.0f; });
    }
};

TEST_F(DayTimeTest, TheHourGoesOnWhereItWasLeft)
{
    EXPECT_NEAR(Sky::Instance()->Hour(), 12.5f, 0.2f) << "A new player's first day";
    Sky::Instance()->SetHour(21.0f);
    world.Run(6.0f);
    ComeBack();
    EXPECT_NEAR(Sky::Instance()->Hour(), 21.1f, 0.1f);
}

TEST_F(DayTimeTest, AStoredHourThatIsNoNumberHeals)
{
    auto& preferences = GlobalContext::Instance().GetBean<IPreferenceManager>();
    preferences.SaveValue("HourOfDay", INFINITY);
    ComeBack();
    EXPECT_NEAR(Sky::Instance()->Hour(), 12.5f, 0.2f);
    world.Run(6.0f);
    EXPECT_NEAR(preferences.LoadValue("HourOfDay", 0.0f), 12.5f, 0.2f);
}

TEST_F(DayTimeTest, AFineHourComesAtOnceAndPasses)
{
    auto& weather = *Scenes::FindComponent<WeatherManager>();
    weather.target = {RainType::Heavy, WeatherManager::CloudType::Overcast, WeatherManager::AtmosphereType::Storm};
    world.Run(30.0f);
    const float storm = Sky::Instance()->AtmosphereBrightness();
    ContentFiles::Define("Afternoon", R"({"FineHour": {"hour": 17}})");
    SceneObject& afternoon = SceneObject::Copy(Templates::Get("Afternoon"));
    world.RunFrame(0.02f);
    EXPECT_GT(Sky::Instance()->AtmosphereBrightness(), 1.5f * storm);
    EXPECT_EQ(Sky::Instance()->Fogginess(), 0.0f);
    afternoon.Destroy();
    world.Run(60.0f);
    EXPECT_NEAR(Sky::Instance()->Hour(), 17.5f, 0.02f);
}
