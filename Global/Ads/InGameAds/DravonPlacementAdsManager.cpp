#include "Global/Ads/InGameAds/DravonPlacementAdsManager.h"

#include "Common/Texts/Texts.h"

static const ComponentClass<DravonPlacementAdsManager> componentClass{"DravonPlacementAdsManager", Singleton};

void DravonPlacementAdsManager::Describe(Fields& fields)
{
    fields("appId", appId);
}

void DravonPlacementAdsManager::OnAdsShown()
{
    if (isInit)
        analyticsManager->SendEvent(AnalyticsEventType::AdsIgShow, appId);
}

void DravonPlacementAdsManager::OnPlacementShown(std::string_view placementNumber)
{
    if (isInit)
        analyticsManager->SendEvent(AnalyticsEventType::PlcIgShow, placementNumber);
}

std::string_view DravonPlacementAdsManager::MakeIdForAnalytic(std::string_view id)
{
    return GetTail(id, 5);
}
