#include "Engine/Picture/Sky.h"
#include "Mission/Testing/MissionTest.h"

class DayTimeTest : public MissionTest
{
protected:
    DayTimeTest()
        : MissionTest(
              R"(, {"name": "Sky", "template": "/Environment/Sky", "components": [{"class": "Sky", "hour": 12.5, "dayMinutes": 48}]})")
    {
    }
};

TEST_F(DayTimeTest, TheHourGoesOnWhereItWasLeft)
{
    EXPECT_NEAR(Sky::Instance()->Hour(), 12.5f, 0.2f) << "A new player's first day";
    Sky::Instance()->SetHour(21.0f);
    world.Run(6.0f);
    const Ref<Sky> yesterday = Sky::Instance();
    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::Tutorial);
    RunUntil([&] { return !yesterday && Sky::Instance() && Time::Scale() > 0.0f; });
    EXPECT_NEAR(Sky::Instance()->Hour(), 21.1f, 0.1f);
}
