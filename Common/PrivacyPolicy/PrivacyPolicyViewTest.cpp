#include "Common/PrivacyPolicy/PrivacyPolicyView.h"

#include "Engine/Data/Templates.h"
#include "Engine/Interface/Button.h"
#include "Mission/Testing/MissionTest.h"

#include <gmock/gmock.h>

using PrivacyPolicyViewTest = MissionTest;

TEST_F(PrivacyPolicyViewTest, AsksOnceAndThenLetsThePlayerGoOn)
{
    ContentFiles::Define("PolicyView", R"({"active": false, "Rect": {}, "PrivacyPolicyView": {}, "children": [
        {"name": "Accept", "Image": {}, "Button": "AcceptButtonClicked"},
        {"name": "Policy", "Image": {}, "Button": "ShowPrivatePolicyClicked"},
        {"name": "Close", "Image": {}, "Button": "CloseButtonClicked"}]})");
    SceneObject& screen = SceneObject::Copy(Templates::Get("PolicyView"), Scenes::FindObject("Dialogs"));
    auto& view = *screen.Get<PrivacyPolicyView>();
    GlobalContext::Instance().InjectBeanFields(view, nullptr);
    const auto click = [&](const char* name) { screen.Find(name)->Get<Button>()->Click(); };
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);

    int accepted = 0;
    view.Open([&] { ++accepted; });
    click("Policy");
    EXPECT_THAT(lines, testing::Contains(testing::HasSubstr("/privacy-policy/")));
    EXPECT_EQ(accepted, 0);
    click("Accept");
    EXPECT_EQ(accepted, 1);
    view.Open([&] { accepted += 10; });
    EXPECT_EQ(accepted, 11);
    EXPECT_FALSE(screen.IsActive());

    // Without an action it leads to the game.
    view.Open();
    EXPECT_EQ(Time::Scale(), 0.0f);
    click("Accept");
    EXPECT_EQ(accepted, 11);
    EXPECT_EQ(Time::Scale(), 1.0f);

    view.Open();
    click("Close");
    EXPECT_TRUE(World::IsQuitting());
}
