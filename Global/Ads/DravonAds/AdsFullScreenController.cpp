#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Global/Ads/DravonAds/DravonApps.h"
#include "Global/Ads/DravonAds/IAdsFullScreenView.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"

class AdsFullScreenController final : public BaseUIController, public IAdsFullScreenController, public ITimeScaleChanger
{
public:
    void OnOpen() override { timeScaleManager->Pause(*this); }
    void OnClose() override { timeScaleManager->Resume(*this); }
    void Download(const AppInfo& app) override { dravonAdsManager->GoToStore(app.PackageName()); }

private:
    Inject<IDravonAdsManager> dravonAdsManager;
    Inject<ITimeScaleManager> timeScaleManager;
};
static const ComponentClass<AdsFullScreenController> componentClass{"AdsFullScreenController", Singleton};
