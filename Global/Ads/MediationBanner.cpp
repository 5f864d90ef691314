/*
 * Loads the strip when it is switched on and drops it when it is switched off.
 */
#include "Global/Ads/MediationBanner.h"

#include "Engine/Window/ScreenUtils.h"

#include <cmath>

void MediationBanner::Toggle(bool show)
{
    if (show == isBannerActive)
        return;
    isBannerActive = show;
    if (show)
        return LoadNew(0.0f);
    StopLoading();
    DropAd();
}

Vector2 MediationBanner::Place()
{
    // On a screen 1080 pixels wide at ratio 3 this gives 18 points.
    constexpr float shift = 0.05f; // from the left, as a part of the screen
    const float pixels = ScreenUtils::DpxRatio();
    return {std::floor(Screen::Width() / pixels * shift),
            std::floor(Screen::Height() / pixels - AdService::BannerSize.y)};
}
