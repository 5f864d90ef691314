/*
 * Shows one advertisement at a time and loads the next once it is over.
 */
#include "Global/Ads/MediationInterstitial.h"

void MediationInterstitial::Show(std::function<void()> closeCallback)
{
    if (!IsReady())
        return closeCallback();
    currentCloseCallback = std::move(closeCallback);
    MediationAdUnit::Show();
}

void MediationInterstitial::GiveUp()
{
    currentCloseCallback = nullptr;
    EndShowing();
    LoadNew();
}

void MediationInterstitial::Closed()
{
    // Taken out first, because GiveUp clears the member.
    const auto callback = std::move(currentCloseCallback);
    GiveUp();
    callback();
}
