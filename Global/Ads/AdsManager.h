#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Engine/Services/AdService.h"
#include "Global/Ads/AdsResetter.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Ads/LtvAnalyticsHandler.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Analytics/ProfileAttributesUpdater.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"
#include "Global/Tutorial/ITutorialManager.h"

#include <memory>
#include <optional>

class DevicesToIgnoreConfig;
class MediationAds;

// Chooses between paid advertisements and those for our own games, and sees to it that there aren't too many.
// All times are real ones, in seconds since the start.
class AdsManager final : public Component, public IAdsManager, public IPostResolved, public ITimeScaleChanger
{
public:
    using PostResolveDependency =
        Types<IPreferenceManager, IAnalyticsManager, IRemoteConfigManager, ISharedPreferencesManager>;

    AdsManager();
    ~AdsManager() override;

    void PostResolved() override;

    void ToggleBanner(bool show) override;
    void ShowInterstitial() override;
    bool IsInterstitialReady() const override;
    InterstitialState GetInterstitialState() const override;
    void RunRewardAds(std::function<void(AdsResult)> callback, bool ignoreTimer) override;
    bool IsRewardReady(bool ignoreTimer) const override;
    void MakeAdsFree() override;

    // Whether the last one is long enough ago, whatever else speaks against the next.
    bool IsInterstitialTimePassed() const;
    bool IsRewardTimePassed() const;

    const std::string& AppId() const { return settings.appId; }
    const std::string& BannerId() const { return settings.bannerId; }
    const std::string& InterstitialId() const { return settings.interstitialId; }
    const std::string& RewardedId() const { return settings.rewardedId; }
    const std::string& SecondNetworkAppId() const { return settings.secondNetworkAppId; }

    void Describe(Fields& fields) override;
    void Frame() override;

private:
    // The time between two advertisements. What is set at the start holds for the whole run; what isn't comes with the
    // remote configuration.
    struct Interval
    {
        RemoteConfigParameterName name;
        double seconds;
        bool isFixed = false;
    };

    void StartMediation();
    void EndAdsFreeTime();
    void ReadInterval(Interval& interval) const;
    void OnRemoteConfigLoaded(const OnLoadRemoteConfigEventParametrs&);
    void OnPaid(AdFormat format, const std::string& unitId, const AdRevenue& revenue);

    void UpdateBanner();
    void ApplyBanner();
    void FailCheck();

    // From the request for an advertisement until it is gone. The game stands still meanwhile.
    void Cover(std::function<void()> onTap);
    void OnCloseAd();
    void EndReward(AdsResult result);
    void CorrectInterstitialShowTime(AdsResult result);

    // Set by designers
    Ref<AdsResetter> emergencyResetRewardUI;
    DevicesToIgnoreConfig* devicesToIgnoreConfig = nullptr;

    Inject<IPreferenceManager> preferenceManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IGlobalCanvas> globalCanvas;
    Inject<ITutorialManager> tutorialManager;
    Inject<ITimedAnalyticManager> timedAnalyticManager;
    Inject<ISharedPreferencesManager> sharedPreferencesManager;
    Inject<IDravonAdsManager> dravonAdsManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IPrimaryAnalyticsManager> primaryAnalyticsManager;
    Inject<IDravonProfileAnalyticsManager> profileAnalyticsManager;
    Inject<ProfileAttributesUpdater> profileAttributesUpdater;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IBackButtonManager> backButtonManager;

    AdServiceSettings settings;
    std::unique_ptr<MediationAds> mediationAds; // none on devices to ignore
    std::optional<LtvAnalyticsHandler> ltvAnalyticsHandler;
    std::function<void(AdsResult)> rewardCallback; // of the advertisement under way

    bool isNoAds = false;
    bool bannerToggled = false;
    double showBannerRequestTime = -1.0; // -1: nobody wants it
    double interstitialLastTime = 0.0;
    double rewardLastTime = -120.0;
    Interval interstitialShowTime{RemoteConfigParameterName::InterstitialAdsTime, 30.0};
    Interval remoteRewardShowTime{RemoteConfigParameterName::RewardAdsTime, 120.0};
    double lastFailCheckTime = 0.0;
};
