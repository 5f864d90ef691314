#pragma once

#include "Global/Ads/MediationAdUnit.h"

// Covers the whole screen.
class MediationInterstitial final : public MediationAdUnit
{
public:
    using MediationAdUnit::MediationAdUnit;

    // The action is called once, when the advertisement is gone or doesn't come.
    void Show(std::function<void()> closeCallback);

    // Nobody waits any more.
    void GiveUp();

private:
    void Closed() override;

    std::function<void()> currentCloseCallback;
};
