#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/DravonAds/DravonApps.h"
#include "Global/Ads/DravonAds/IAdsBannerView.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"

class AdsBannerController final : public BaseUIController, public IAdsBannerController
{
public:
    void Download(const AppInfo& app) override { dravonAdsManager->GoToStore(app.PackageName()); }

private:
    Inject<IDravonAdsManager> dravonAdsManager;
};
static const ComponentClass<AdsBannerController> componentClass{"AdsBannerController", Singleton};
