#pragma once

#include "Global/Ads/MediationAdUnit.h"

// A strip at the lower edge of the screen.
class MediationBanner final : public MediationAdUnit
{
public:
    using MediationAdUnit::MediationAdUnit;

    void Toggle(bool show);

    // The upper left corner, in points from that of the screen.
    static Vector2 Place();

private:
    void Loaded() override { Show(Place()); }
    void Closed() override {}

    bool isBannerActive = false;
};
