#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Ads/InGameAds/IDravonPlacementAdsManager.h"
#include "Global/Analytics/IAnalyticsManager.h"

// Tells analytics what its service shows. It has no service yet, so it never starts and tells nothing.
class DravonPlacementAdsManager final : public Component, public IDravonPlacementAdsManager
{
public:
    void Init() {}
    void OnAdsShown();
    void OnPlacementShown(std::string_view placementNumber);

    // The end of an ID, which is enough to tell ours apart.
    static std::string_view MakeIdForAnalytic(std::string_view id);

    void Describe(Fields& fields) override;

private:
    std::string appId; // set by designers

    Inject<IAnalyticsManager> analyticsManager;

    bool isInit = false;
};
