#include "Engine/Interface/Button.h"
#include "Global/Ads/DravonAds/IAdsFullScreenView.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class SaveWarningTest : public MissionTest
{
protected:
    void FillDisk()
    {
        KeyValueStore::Main().Open("/dev/null/Saved.json");
        EXPECT_FALSE(KeyValueStore::Main().SaveNow());
        ExpectError("Saved data");
    }

    bool IsTold() { return Scenes::FindObject("Dialogs/Message")->IsActive(); }
};
}

TEST_F(SaveWarningTest, WhoseProgressIsNotSavedIsToldOnceAndAtLeisure)
{
    KnockPlayerDown();
    FillDisk();
    world.Run(0.5f);
    EXPECT_FALSE(IsTold());
    RunUntil([this] { return IsTold(); });
    EXPECT_EQ(Time::Scale(), 0.0f);

    Button& ok = *Scenes::FindObject("Dialogs/Message/Panel/Ok")->Get<Button>();
    ok.Click();
    EXPECT_TRUE(IsTold()); // it came up under his thumb
    world.Run(1.5f);
    ok.Click();
    EXPECT_EQ(Time::Scale(), 1.0f);
    world.Run(20.0f);
    EXPECT_FALSE(IsTold());
}

TEST_F(SaveWarningTest, WhoWatchesAnAdvertisementInTheMenuIsToldAfterwards)
{
    Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    Bean<IDravonAdsManager>().ShowInterstitial(nullptr);
    FillDisk();
    world.Run(0.5f);
    EXPECT_FALSE(IsTold());
    Bean<IAdsFullScreenView>().Close();
    world.Run(0.5f);
    EXPECT_TRUE(IsTold());
}
