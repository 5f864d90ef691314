#include "Bindero/Core/Inject.h"
#include "Engine/Device/Application.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Maths/Random.h"
#include "Global/Ads/DravonAds/DravonApps.h"
#include "Global/Ads/DravonAds/IAdsBannerView.h"
#include "Global/Ads/DravonAds/IAdsFullScreenView.h"
#include "Global/Ads/DravonAds/IDravonAdsManager.h"

class DravonAdsManager final : public Component, public IDravonAdsManager
{
public:
    void GoToStore(const std::string& packageName) override
    {
        Device::OpenLink(Application::Get().storeWebsite + "/store/apps/details?id=" + Device::ToLinkPart(packageName));
    }

    void ToggleBanner(bool show) override
    {
        if (const AppInfo* app = show ? PickApp() : nullptr)
            adsBannerView->Open(*app);
        else if (adsBannerView->IsActive())
            adsBannerView->Close();
    }

    void ShowInterstitial(std::function<void()> closeAction) override
    {
        if (const AppInfo* app = PickApp())
            adsFullScreenView->Open(*app, std::move(closeAction));
        else
            closeAction();
    }

    void Describe(Fields& fields) override { fields("apps", apps); }

private:
    // Any but this game; none when there is no other.
    const AppInfo* PickApp() const
    {
        std::vector<const AppInfo*> others;
        for (const AppInfo* app : apps ? apps->Apps() : std::vector<AppInfo*>())
            if (app->PackageName() != Application::Get().identifier)
                others.push_back(app);
        if (!others.empty())
            return others[Random::Range(0, static_cast<int>(others.size()))];
        Log::Warning("Nothing to show. Add more apps to DravonApps!");
        return nullptr;
    }

    DravonApps* apps = nullptr; // set by designers

    Inject<IAdsFullScreenView> adsFullScreenView;
    Inject<IAdsBannerView> adsBannerView;
};
static const ComponentClass<DravonAdsManager> componentClass{"DravonAdsManager", Singleton};
