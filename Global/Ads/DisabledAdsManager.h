#pragma once

#include "Engine/Objects/Component.h"
#include "Global/Ads/IAdsManager.h"

// A game without ads.
class DisabledAdsManager final : public Component, public IAdsManager, public IPostResolved
{
public:
    void PostResolved() override {}
    void ToggleBanner(bool) override {}
    void ShowInterstitial() override {}
    bool IsInterstitialReady() const override { return false; }
    InterstitialState GetInterstitialState() const override { return InterstitialState::NotAvailable; }
    void RunRewardAds(std::function<void(AdsResult)> callback, bool) override { callback(AdsResult::Failed); }
    bool IsRewardReady(bool) const override { return false; }
    void MakeAdsFree() override {}
};
