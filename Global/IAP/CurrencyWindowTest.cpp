#include "Bindero/Core/GlobalContext.h"
#include "Engine/Interface/Button.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/RewardUIGlobal/IMenuRewardView.h"
#include "Global/Storage/IStorageManager.h"

#include <utility>

namespace
{
// There is always one more to watch, which ends when the test says so.
class PatientAds final : public Component, public IAdsManager
{
public:
    void ToggleBanner(bool) override {}
    void ShowInterstitial() override {}
    bool IsInterstitialReady() const override { return false; }
    InterstitialState GetInterstitialState() const override { return InterstitialState::NotAvailable; }
    void RunRewardAds(std::function<void(AdsResult)> callback, bool) override { watched = std::move(callback); }
    // False while a callback is held, so a second tap finds nothing to watch and can't replace the
    // first callback.
    bool IsRewardReady(bool) const override { return !watched; }
    void MakeAdsFree() override {}

    // Empties the field before the call, so the next advertisement is ready again while the
    // callback runs. A tap must have started one: calling an empty std::function throws.
    void End(AdsResult result) { std::exchange(watched, nullptr)(result); }

private:
    std::function<void(AdsResult)> watched;
};
const ComponentClass<PatientAds> adsClass{"TestPatientAds"};

class CurrencyWindowTest : public WorldTest
{
protected:
    CurrencyWindowTest()
    {
        std::string menu = ContentFiles::Read("Scenes/Menu");
        // The bean must be in the scene's text before LoadScene reads it. If the searched name
        // were missing, insert would throw std::out_of_range.
        menu.insert(menu.find(R"("MainThreadExecutor")"), R"("TestPatientAds", )");
        ContentFiles::Define("Scenes/Menu", menu);
        world.LoadScene("Menu");
        world.Run(0.2f);
        Bean<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
        Bean<IStorageManager>().SetMoney(100);
        Bean<IStorageManager>().SetGems(5);
        Bean<IIAPView>().Open(IAPViewTab::Gems);
    }

    template <class T>
    T& Bean()
    {
        return GlobalContext::Instance().GetBean<T>();
    }
    static void TapOnAd()
    {
        Pointer pointer;
        Scenes::FindObject("Screens/Currency/Panel/Watch")->Get<Button>()->PointerClick(pointer);
    }
    int Gems() { return Bean<IStorageManager>().Gems(); }
    int Money() { return Bean<IStorageManager>().Money(); }
};
}

TEST_F(CurrencyWindowTest, PaysOnceForAWatchedAd)
{
    TapOnAd();
    TapOnAd();
    EXPECT_EQ(Gems(), 5);
    Bean<IIAPView>().SwitchViewTab(IAPViewTab::Credits); // the ad was watched for gems
    Bean<PatientAds>().End(AdsResult::Finished);
    // 5 gems and 10 for the advertisement, although two taps were made and Credits is open by now.
    EXPECT_EQ(Gems(), 15);
    EXPECT_EQ(Money(), 100);
    EXPECT_TRUE(Bean<IMenuRewardView>().IsActive());
    Bean<IMenuRewardView>().Close();

    // The first tap switched the button off. The controller's check, with its interval of 10
    // seconds, switches it on again.
    world.Run(10.5f); // until the window looks for the next one
    TapOnAd();
    Bean<PatientAds>().End(AdsResult::Skipped);
    EXPECT_EQ(Money(), 100);

    world.Run(10.5f);
    TapOnAd();
    Bean<IIAPView>().Close();
    Bean<ICanvasManager>().OpenSceneView();
    Bean<PatientAds>().End(AdsResult::Finished);
    // 100 and 500 for the tab that was open at the tap. The payment goes to the storage and
    // doesn't need the open window.
    EXPECT_EQ(Money(), 600);
}
