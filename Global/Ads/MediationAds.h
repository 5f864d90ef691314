#pragma once

#include "Global/Ads/MediationBanner.h"
#include "Global/Ads/MediationInterstitial.h"
#include "Global/Ads/MediationRewardedVideo.h"

#include <optional>

class ISharedPreferencesManager;

// Advertisements of outside networks. Until their service has started there are none.
class MediationAds
{
public:
    // The networks know no more of the player than he has agreed to.
    MediationAds(const AdServiceSettings& settings, const ISharedPreferencesManager& sharedPreferencesManager,
                 MediationAdUnit::Paid paid);

    void ToggleBanner(bool show);

    bool IsInterstitialReady() const { return units && units->interstitial.IsReady(); }
    void ShowInterstitial(std::function<void()> closeCallback);

    bool IsRewardReady() const { return units && units->rewarded.IsReady(); }
    void RunReward(std::function<void(AdsResult)> callback);

    // Drops the one that is loaded and asks for another.
    void RequestReward();

    // The player doesn't wait any longer for what was to be shown. Who waited for a reward is told in a moment.
    void GiveUp();

    // In each frame.
    void UpdateProcess();

    // Tries again what couldn't be loaded.
    void CheckLoadFail();

private:
    struct Units
    {
        Units(AdService& service, const std::shared_ptr<AdMailbox>& mailbox, const AdServiceSettings& settings,
              const MediationAdUnit::Paid& paid);

        MediationBanner banner;
        MediationInterstitial interstitial;
        MediationRewardedVideo rewarded;
    };

    void Initialized(const AdServiceSettings& settings, const MediationAdUnit::Paid& paid);

    enum class Shown
    {
        Nothing,
        Interstitial,
        Rewarded
    };

    const std::shared_ptr<AdMailbox> mailbox = std::make_shared<AdMailbox>();
    std::unique_ptr<AdService> service;
    std::optional<Units> units;
    Shown shown = Shown::Nothing; // last
    bool isBannerWanted = false;
};
