#include "Common/YesNo/YesNoView.h"
#include "Common/YesNo/ConfigCreator.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Text.h"
#include "Global/Testing/ServicesTest.h"

namespace
{
class YesNoViewTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        world.LoadScene("Menu");
        Scenes::FindObject("Services")->SetActive(false); // else play begins
    }

    std::string TextOf(const std::string& name)
    {
        return Scenes::FindObject("Dialogs/YesNo/Panel/" + name)->Get<Text>()->GetText();
    }
    void Click(const std::string& name) { Scenes::FindObject("Dialogs/YesNo/Panel/" + name)->Get<Button>()->Click(); }

    std::function<void()> Say(const std::string& word)
    {
        return [=, this] { said += word; };
    }

    IYesNoView& Dialog() { return Bean<IYesNoView>(); }

    std::string said;
};
}

TEST_F(YesNoViewTest, AButtonActsOnceAndCloses)
{
    Dialog().OpenWithStandardConfig("DO YOU WANT TO QUIT?", Say("yes"), Say("no"));
    EXPECT_EQ(TextOf("Message"), "Do you want to quit?");
    EXPECT_EQ(TextOf("First/Label"), "Yes");
    Click("First");
    Click("First");
    EXPECT_EQ(said, "yes");
    EXPECT_FALSE(Dialog().IsActive());

    Dialog().OpenWithStandardConfig("DO YOU WANT TO QUIT?", Say("yes"), Say("no"));
    dynamic_cast<YesNoView&>(Dialog()).BackButtonClicked(false);
    EXPECT_EQ(said, "yesno");
    EXPECT_FALSE(Dialog().IsActive());
}

TEST_F(YesNoViewTest, ATouchThatWasMeantForThePlayIsNoAnswer)
{
    Dialog().Interrupt("ARE YOU SURE?", Say("yes"), Say("no"));
    world.Run(0.3f);
    Click("Second");
    EXPECT_TRUE(Dialog().IsActive());
    world.Run(1.0f);
    Click("Second");
    EXPECT_EQ(said, "no");
    EXPECT_FALSE(Dialog().IsActive());
}

TEST_F(YesNoViewTest, OnlyASetConfigurationStays)
{
    Dialog().OpenWithSpecificConfig(ConfigCreator::CreateConfig("PLAY", Say("play"), true, "ARE YOU SURE?"));
    EXPECT_EQ(TextOf("First/Label"), "Play");
    EXPECT_EQ(TextOf("Second/Label"), "");
    Click("Second");
    EXPECT_EQ(said, "");

    Dialog().OpenWithStandardConfig("QUALITY", nullptr, nullptr);
    EXPECT_EQ(TextOf("First/Label"), "Yes");
    Dialog().SetConfig(ConfigCreator::CreateConfig("EXIT", nullptr, false, "NO", nullptr, true, "LANGUAGE"));
    Dialog().Close();
    Dialog().OpenWithStandardConfig("QUALITY", nullptr, nullptr);
    EXPECT_EQ(TextOf("First/Label"), "Exit");
    EXPECT_EQ(TextOf("Message"), "Quality");
}
