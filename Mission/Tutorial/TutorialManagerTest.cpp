#include "Engine/Input/Input.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Global/Tutorial/ITutorialManager.h"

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

TEST_F(TutorialTest, UnknownScenariosDontHoldTheGameBack)
{
    Start(6.0f);
    Bean<ITutorialManager>().SkipTutorial();
    Bean<ITutorialManager>().RunCustomScenario("Nowhere");
    EXPECT_FALSE(IsActive());
}
