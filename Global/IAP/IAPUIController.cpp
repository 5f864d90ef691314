/*
 * Decides when an advertisement can be watched and pays for it. While the window is open, a slow
 * check tells the view whether one is ready. A click starts the advertisement, and its callback
 * pays for the tab the click came from, first into the storage, then on screen.
 */
#include "Bindero/Core/BinderoContext.h"
#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/RewardUI/IRewardView.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/IAP/IIAPView.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"

// Pays money or gems for watched advertisements.
class IAPUIController final : public BaseUIController, public IIAPUIController
{
public:
    using BaseUIController::OnOpen;

    void OpenPanelEvent() override { timedAnalyticsManager->SendEvent(AnalyticsEventType::InAppOpen); }
    // Called for a change of tab too. The tab itself makes no difference here; the tick brings the
    // button up to date without waiting out the interval.
    void OnOpen(IAPViewTab) override
    {
        BaseUIController::OnOpen();
        adsStatusSlowUpdate.CallTick(true);
    }
    void Frame() override
    {
        // A closed window is not checked, so the view is left alone until OnOpen.
        if (IsOpened())
            adsStatusSlowUpdate.ProceedOnFixedUpdate(Time::UnscaledDelta());
    }

    int GetMoneyForAds() const override { return 500; }
    int GetGemsForAds() const override { return 10; }

    void AdsClicked(IAPViewTab viewTab) override
    {
        if (!adsManager->IsRewardReady(false))
            return;
        // Off until a later check finds an advertisement ready; the callback doesn't switch it on
        // again.
        iapView->SetAdsStatus(false);
        // The tab is captured by value, because the player may change tabs before the end. The
        // callback also holds this controller, which must outlive the advertisement.
        adsManager->RunRewardAds(
            [this, viewTab](AdsResult result)
            {
                if (result == AdsResult::Finished)
                    Pay(viewTab);
            },
            false);
    }

private:
    void AdsStatusUpdate() { iapView->SetAdsStatus(adsManager->IsRewardReady(false)); }

    void Pay(IAPViewTab viewTab)
    {
        // Whatever isn't Gems is paid in money: Gems gives 10 gems, Credits gives 500 money.
        const bool isGems = viewTab == IAPViewTab::Gems;
        const Reward reward{isGems ? "Currency/Gems" : "Currency/Money", isGems ? GetGemsForAds() : GetMoneyForAds()};
        storageManager->ChangeItemCount(reward.rewardName, reward.count, true);
        gameplayTrackingManager->TrackEvent(TrackingId::FreeGemsMoney, 1);
        std::vector<RewardItem> rows;
        storageManager->GetUIRewardItems(std::vector{reward}, rows);
        // Looked up at the time of payment, as the context may have no reward view. The reward is
        // stored by then, so only its display is left out.
        if (auto* rewardView = context->FindBean<IRewardView>())
            rewardView->Open(rows);
    }

    Inject<IIAPView> iapView;
    Inject<IStorageManager> storageManager;
    Inject<IAdsManager> adsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<ITimedAnalyticManager> timedAnalyticsManager;
    Inject<BinderoContext> context;

    SlowUpdateProc adsStatusSlowUpdate{{this, &IAPUIController::AdsStatusUpdate}, 10.0f, true};
};
static const ComponentClass<IAPUIController> componentClass{"IAPUIController", Singleton};
