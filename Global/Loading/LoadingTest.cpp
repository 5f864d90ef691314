#include "Engine/Interface/Text.h"
#include "Engine/Time/Time.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Testing/ServicesTest.h"

// On the screen of the game, which opens by itself at the first start.
class LoadingTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        world.LoadScene("Menu");
        world.RunFrame(0.0f);
        Scenes::FindObject("Services")->SetActive(false); // nothing is loaded
        ASSERT_TRUE(Screen().HasLoading());
    }

    int Percent() { return std::stoi(Scenes::FindObject("Loading/Canvas/Percent")->Get<Text>()->GetText()); }
    ILoadingUIController& Screen() { return Bean<ILoadingUIController>(); }
};

TEST_F(LoadingTest, TheBarCreepsWithGameTimeAndNeverArrivesAlone)
{
    EXPECT_EQ(Percent(), 2);
    Time::SetScale(0.0f);
    world.Run(5.0f);
    EXPECT_EQ(Percent(), 2);
    Time::SetScale(1.0f);
    world.Run(1.0f);
    EXPECT_GT(Percent(), 2);
    EXPECT_LT(Percent(), 90);
    world.Run(40.0f);
    EXPECT_EQ(Percent(), 99);
    EXPECT_TRUE(Screen().HasLoading());
}

TEST_F(LoadingTest, ItClosesOnceAndBeginsAnew)
{
    world.Run(2.0f);
    Screen().CloseLoading();
    EXPECT_EQ(Percent(), 100);
    world.Run(0.05f);
    EXPECT_TRUE(Screen().HasLoading());
    Screen().CloseLoading();
    world.Run(0.07f);
    EXPECT_FALSE(Screen().HasLoading());
    Screen().CloseLoading();

    Screen().OpenLoading();
    EXPECT_EQ(Percent(), 2);
    world.Run(0.2f);
    EXPECT_TRUE(Screen().HasLoading());
}

TEST_F(LoadingTest, ItStaysForALoadThatComesWhileItCloses)
{
    Screen().CloseLoading();
    Screen().OpenLoading();
    EXPECT_EQ(Percent(), 2);
    world.Run(0.5f);
    EXPECT_TRUE(Screen().HasLoading());

    Screen().CloseLoading();
    world.Run(0.15f);
    EXPECT_FALSE(Screen().HasLoading());
}
