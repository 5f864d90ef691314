#include "Global/Ads/MediationAds.h"

#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"

#include <algorithm>

namespace
{
constexpr const char* FirstNetworkConsentId = "1301";
constexpr int SecondNetworkVendorId = 1549;
}

MediationAds::MediationAds(const AdServiceSettings& settings, const ISharedPreferencesManager& sharedPreferencesManager,
                           MediationAdUnit::Paid paid)
    : service(AdService::Create(settings))
{
    if (!service)
        return;
    const bool isFree = !PrivacyPolicyPrefs::MayNeedConsent();
    const auto vendors = sharedPreferencesManager.GetNonIabVendorConsents();
    service->SetConsent(isFree || std::ranges::count(vendors, FirstNetworkConsentId) > 0,
                        isFree || sharedPreferencesManager.GetVendorConsent(SecondNetworkVendorId));
    service->Start([=, this, mailbox = mailbox] { mailbox->Post([=, this] { Initialized(settings, paid); }); });
}

MediationAds::Units::Units(AdService& service, const std::shared_ptr<AdMailbox>& mailbox,
                           const AdServiceSettings& settings, const MediationAdUnit::Paid& paid)
    : banner(service, mailbox, AdFormat::Banner, settings.bannerId, paid),
      interstitial(service, mailbox, AdFormat::Interstitial, settings.interstitialId, paid),
      rewarded(service, mailbox, AdFormat::Rewarded, settings.rewardedId, paid)
{
}

void MediationAds::Initialized(const AdServiceSettings& settings, const MediationAdUnit::Paid& paid)
{
    if (units)
        return;
    units.emplace(*service, mailbox, settings, paid);
    units->banner.Toggle(isBannerWanted);
    units->interstitial.LoadNew();
    units->rewarded.LoadNew();
}

void MediationAds::ToggleBanner(bool show)
{
    isBannerWanted = show;
    if (units)
        units->banner.Toggle(show);
}

void MediationAds::ShowInterstitial(std::function<void()> closeCallback)
{
    if (!units)
        return closeCallback();
    shown = Shown::Interstitial;
    units->interstitial.Show(std::move(closeCallback));
}

void MediationAds::RunReward(std::function<void(AdsResult)> callback)
{
    if (!units)
        return callback(AdsResult::Skipped);
    shown = Shown::Rewarded;
    units->rewarded.Run(std::move(callback));
}

void MediationAds::RequestReward()
{
    if (units)
        units->rewarded.LoadNew();
}

void MediationAds::GiveUp()
{
    if (shown == Shown::Interstitial)
        units->interstitial.GiveUp();
    else if (shown == Shown::Rewarded)
        units->rewarded.Dismiss();
    shown = Shown::Nothing;
}

void MediationAds::UpdateProcess()
{
    mailbox->Open();
    if (!units)
        return;
    units->banner.Update();
    units->interstitial.Update();
    units->rewarded.Update();
}

void MediationAds::CheckLoadFail()
{
    if (!units)
        return;
    if (units->banner.IsFailedToLoad())
        units->banner.LoadNew(0.0f);
    if (units->interstitial.IsFailedToLoad())
        units->interstitial.LoadNew();
    if (units->rewarded.IsFailedToLoad())
        units->rewarded.LoadNew();
}
