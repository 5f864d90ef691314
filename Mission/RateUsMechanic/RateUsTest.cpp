#include "Engine/Interface/Button.h"
#include "Mission/RateUsMechanic/IRateUsView.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class RateUsTest : public MissionTest
{
};
}

TEST_F(RateUsTest, ATouchThatWasMeantForTheGameIsNoAnswer)
{
    auto& question = Bean<IRateUsView>();
    for (const char* answer : {"Hud/RateUs/Main/Later", "Hud/RateUs/Main/Rate"})
    {
        question.Open();
        world.Run(0.3f);
        Scenes::FindObject(answer)->Get<Button>()->Click();
        EXPECT_TRUE(question.IsActive()) << answer;
        world.Run(1.0f);
        Scenes::FindObject(answer)->Get<Button>()->Click();
        EXPECT_FALSE(question.IsActive()) << answer;
    }
}
