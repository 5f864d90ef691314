#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Data/NamedEnum.h"

#include <functional>

// How a rewarded ad ended. Only Finished earns the reward.
NAMED_ENUM(AdsResult, Failed = 0, Skipped = 100, Finished = 200)

// What ShowInterstitial would do now. DravonAds are those for our own games.
NAMED_ENUM(InterstitialState, NotAvailable = 0, Cooldown = 1, PaidAdsReady = 2, DravonAdsReady = 3)

// Advertisements: banners, full-screen ones, and those that the player watches for a reward.
class IAdsManager : public virtual IBean
{
public:
    virtual void ToggleBanner(bool show) = 0;

    // A full-screen ad, if one is ready.
    virtual void ShowInterstitial() = 0;
    virtual bool IsInterstitialReady() const = 0;
    virtual InterstitialState GetInterstitialState() const = 0;

    // Ask IsRewardReady with the same ignoreTimer first: when no ad is ready, the callback is never called.
    // It is called later, on the main thread.
    virtual void RunRewardAds(std::function<void(AdsResult)> callback, bool ignoreTimer) = 0;
    virtual bool IsRewardReady(bool ignoreTimer) const = 0;

    // No full-screen ads and banners for the next seven days.
    virtual void MakeAdsFree() = 0;
};
