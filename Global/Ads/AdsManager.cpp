/*
 * Decides whether a full-screen or banner advertisement comes from the paid service, from our own
 * games or not at all, and runs rewarded ones from the request to the payout. Mediation exists
 * only on devices that aren't ignored, so what uses it has to check for it first. Frame keeps the
 * banner, mediation and the retries going. A paid full-screen or rewarded advertisement starts
 * with Cover, which pauses the game, and has to end in OnCloseAd, which lets it go on.
 */
#include "Global/Ads/AdsManager.h"

#include "Common/Texts/Texts.h"
#include "Engine/Device/Device.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/DevicesToIgnoreConfig.h"
#include "Global/Ads/MediationAds.h"

#include <utility>

static const ComponentClass<AdsManager> componentClass{"AdsManager", Singleton};

namespace
{
constexpr double FailCheckDeltaTime = 30.0;
constexpr int NoAdsCooldown = 7; // days
constexpr double BannerActivationTime = 0.2;
constexpr double AdditionalTimeForInterstitial = 30.0; // at least, after a rewarded one
// A remote value of -1 counts as no value, and the interval keeps the seconds it had.
constexpr int64_t NotSet = -1;

constexpr const char* IsAdsFreeKey = "IsAdsFree";
constexpr const char* SwitchOffTimeKey = "FullScreenAdsSwitchOffTime";

// Enough to tell our units apart.
std::string_view MakeIdForAnalytic(const std::string& id)
{
    return GetTail(id, 4);
}
}

AdsManager::AdsManager() = default;
AdsManager::~AdsManager() = default;

void AdsManager::Describe(Fields& fields)
{
    fields("emergencyResetRewardUI", emergencyResetRewardUI)("devicesToIgnoreConfig", devicesToIgnoreConfig);
}

// The order matters: the LTV handler has to be there before mediation starts, because OnPaid uses
// it unchecked, and the settings must be read before mediation is built with them.
void AdsManager::PostResolved()
{
    EndAdsFreeTime();
    ltvAnalyticsHandler.emplace(*analyticsManager, *preferenceManager, *profileAnalyticsManager,
                                *primaryAnalyticsManager);
    settings = ReadRecord<AdServiceSettings>("Config/AdService");
    if (!devicesToIgnoreConfig || !devicesToIgnoreConfig->Contains(Device::Facts().model))
        StartMediation();
    // An interval that already has a value here is fixed for the run. With 50 now and 10 arriving
    // later, it remains 50.
    for (Interval* interval : {&interstitialShowTime, &remoteRewardShowTime})
    {
        ReadInterval(*interval);
        interval->isFixed = remoteConfigManager->GetLongValue(interval->name) != NotSet;
    }
    remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(this, &AdsManager::OnRemoteConfigLoaded,
                                                              EventContextType::Global);
}

void AdsManager::StartMediation()
{
    mediationAds =
        std::make_unique<MediationAds>(settings, *sharedPreferencesManager,
                                       [this](AdFormat format, const std::string& unitId, const AdRevenue& revenue)
                                       { OnPaid(format, unitId, revenue); });
}

// Called only at the start, so a free week that runs out during a run lasts until the next one.
// Six full days still count as free, seven no longer do.
void AdsManager::EndAdsFreeTime()
{
    isNoAds = preferenceManager->LoadValue(IsAdsFreeKey, false);
    if (!isNoAds ||
        (DateTime::Now() - preferenceManager->LoadValue(SwitchOffTimeKey, DateTime())).Days() < NoAdsCooldown)
        return;
    isNoAds = false;
    preferenceManager->SaveValue(IsAdsFreeKey, false);
}

void AdsManager::ReadInterval(Interval& interval) const
{
    if (const int64_t value = remoteConfigManager->GetLongValue(interval.name); value != NotSet)
        interval.seconds = static_cast<double>(value);
}

void AdsManager::OnRemoteConfigLoaded(const OnLoadRemoteConfigEventParametrs&)
{
    for (Interval* interval : {&interstitialShowTime, &remoteRewardShowTime})
        if (!interval->isFixed)
            ReadInterval(*interval);
}

void AdsManager::OnPaid(AdFormat format, const std::string& unitId, const AdRevenue& revenue)
{
    // Revenue of 2,500,000 micros reaches the profile attributes as 2.5, and only if an
    // interstitial earned it.
    ltvAnalyticsHandler->SendLtvEvent(unitId, ::ToText(format), revenue);
    if (format == AdFormat::Interstitial)
        profileAttributesUpdater->ReportRevenueAttributes(static_cast<double>(revenue.micros) / 1'000'000.0);
}

void AdsManager::Frame()
{
    // Comes before the check for mediation, since our own banner has to work without it.
    UpdateBanner();
    if (!mediationAds)
        return;
    mediationAds->UpdateProcess();
    FailCheck();
}

void AdsManager::FailCheck()
{
    if (Time::UnscaledNow() < lastFailCheckTime + FailCheckDeltaTime)
        return;
    mediationAds->CheckLoadFail();
    lastFailCheckTime = Time::UnscaledNow();
}

// Full screen

bool AdsManager::IsInterstitialTimePassed() const
{
    return Time::UnscaledNow() - interstitialLastTime > interstitialShowTime.seconds;
}

InterstitialState AdsManager::GetInterstitialState() const
{
    // The order decides: being ads-free or in the tutorial outranks the cooldown, and the cooldown
    // outranks whatever is loaded.
    if (isNoAds || tutorialManager->IsTutorialActive())
        return InterstitialState::NotAvailable;
    if (!IsInterstitialTimePassed())
        return InterstitialState::Cooldown;
    if (mediationAds && mediationAds->IsInterstitialReady())
        return InterstitialState::PaidAdsReady;
    // With both mediation and a network, nothing loaded means waiting. Our own games step in only
    // when one of the two is missing.
    return mediationAds && Device::HasNetwork() ? InterstitialState::NotAvailable : InterstitialState::DravonAdsReady;
}

bool AdsManager::IsInterstitialReady() const
{
    const InterstitialState state = GetInterstitialState();
    return state == InterstitialState::PaidAdsReady || state == InterstitialState::DravonAdsReady;
}

void AdsManager::ShowInterstitial()
{
    const InterstitialState state = GetInterstitialState();
    if (state != InterstitialState::PaidAdsReady && state != InterstitialState::DravonAdsReady)
        return;
    // Counted from the request, not from the closing, so the state is Cooldown from here on.
    interstitialLastTime = Time::UnscaledNow();
    if (state == InterstitialState::DravonAdsReady)
    {
        backButtonManager->Hold(true);
        return dravonAdsManager->ShowInterstitial([this] { OnCloseAd(); });
    }
    // A tap has to end an interstitial right here. For a rewarded one GiveUp is enough, because
    // its result comes back through EndReward.
    Cover(
        [this]
        {
            mediationAds->GiveUp();
            OnCloseAd();
        });
    mediationAds->ShowInterstitial([this] { OnCloseAd(); });
    timedAnalyticManager->SendEvent(AnalyticsEventType::AdsFSStart, MakeIdForAnalytic(InterstitialId()));
}

void AdsManager::Cover(std::function<void()> onTap)
{
    emergencyResetRewardUI->Show(std::move(onTap));
    timeScaleManager->Pause(*this);
    backButtonManager->Hold(true);
}

void AdsManager::OnCloseAd()
{
    emergencyResetRewardUI->Hide();
    timeScaleManager->Resume(*this);
    backButtonManager->Hold(false);
    canvasManager->ResetAllActiveInputCallers();
}

// For a reward

bool AdsManager::IsRewardTimePassed() const
{
    return Time::UnscaledNow() - rewardLastTime > remoteRewardShowTime.seconds;
}

bool AdsManager::IsRewardReady(bool ignoreTimer) const
{
    if (!ignoreTimer && !IsRewardTimePassed())
        return false;
    // A callback that is still held means one is under way, which keeps a second tap from starting
    // another.
    return mediationAds && mediationAds->IsRewardReady() && !rewardCallback;
}

void AdsManager::RunRewardAds(std::function<void(AdsResult)> callback, bool ignoreTimer)
{
    if (!IsRewardReady(ignoreTimer))
        return;
    if (!ignoreTimer)
        rewardLastTime = Time::UnscaledNow();
    rewardCallback = std::move(callback);
    Cover([this] { mediationAds->GiveUp(); });
    mediationAds->RunReward(
        [this](AdsResult result)
        {
            if (result != AdsResult::Failed) // the player gave up
                timedAnalyticManager->SendEvent(AnalyticsEventType::AdsRWCallback, MakeIdForAnalytic(RewardedId()));
            EndReward(result);
        });
    timedAnalyticManager->SendEvent(AnalyticsEventType::AdsRWStart, MakeIdForAnalytic(RewardedId()));
}

void AdsManager::EndReward(AdsResult result)
{
    // The game runs again before the callback is called, and the member is emptied first. A
    // callback that throws therefore leaves neither a pause nor a blocked next advertisement
    // behind.
    OnCloseAd();
    CorrectInterstitialShowTime(result);
    if (const auto callback = std::exchange(rewardCallback, nullptr))
        callback(result);
}

void AdsManager::CorrectInterstitialShowTime(AdsResult result)
{
    if (result == AdsResult::Failed)
        return;
    // Leaves at least 30 seconds from now. With an interval of 30, a last time of 0 and now at 25,
    // only 5 remain, so the last time becomes 25 and the next is due after 55. With an interval of
    // 100, 75 remain and nothing changes.
    const double now = Time::UnscaledNow();
    if (interstitialShowTime.seconds - (now - interstitialLastTime) < AdditionalTimeForInterstitial)
        interstitialLastTime = now - (interstitialShowTime.seconds - AdditionalTimeForInterstitial);
}

// Banner

void AdsManager::ToggleBanner(bool show)
{
    // Asking again while a request stands doesn't restart the delay.
    if (!show)
        showBannerRequestTime = -1.0;
    else if (showBannerRequestTime < 0.0)
        showBannerRequestTime = Time::UnscaledNow();
}

void AdsManager::UpdateBanner()
{
    const bool isWanted =
        showBannerRequestTime >= 0.0 && Time::UnscaledNow() - showBannerRequestTime > BannerActivationTime;
    if (isWanted == bannerToggled)
        return;
    bannerToggled = isWanted;
    ApplyBanner();
}

void AdsManager::ApplyBanner()
{
    // At most one of the two banners is on, and room is made for it whichever it is.
    const bool isWanted = bannerToggled && !isNoAds;
    const bool isPaid = mediationAds && Device::HasNetwork();
    if (mediationAds)
        mediationAds->ToggleBanner(isWanted && isPaid);
    dravonAdsManager->ToggleBanner(isWanted && !isPaid);
    globalCanvas->CalculateSizeForBanner(isWanted);
}

void AdsManager::MakeAdsFree()
{
    // Saved even if ads are already off, so another call starts the seven days anew.
    preferenceManager->SaveValue(SwitchOffTimeKey, DateTime::Now());
    if (isNoAds)
        return;
    isNoAds = true;
    preferenceManager->SaveValue(IsAdsFreeKey, true);
    if (bannerToggled)
        showBannerRequestTime = -1.0;
}
