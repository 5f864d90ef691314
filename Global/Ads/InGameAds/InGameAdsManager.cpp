#include "Bindero/Core/Inject.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Services/AdService.h"
#include "Engine/Services/InGameAdService.h"
#include "Engine/Services/ProfileService.h"
#include "Global/Ads/AdMailbox.h"
#include "Global/Ads/DevicesToIgnoreConfig.h"
#include "Global/Ads/InGameAds/IInGameAdsManager.h"
#include "Global/Ads/LtvAnalyticsHandler.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Preference/IPreferenceManager.h"

class InGameAdsManager final : public Component, public IInGameAdsManager, public IPostResolved
{
public:
    void PostResolved() override
    {
        isInitializationEnabled = !devicesToIgnoreConfig || !devicesToIgnoreConfig->Contains(Device::Facts().model);
    }

    void Init() override { isInitializationEnabled = true; }

    void Frame() override
    {
        if (isInitializationEnabled && !isInitWasCalled && Camera::Main())
            StartService(*Camera::Main());
        mailbox->Open();
    }

    InGameAdService* GetService() const override { return service.get(); }

    void Describe(Fields& fields) override { fields("devicesToIgnoreConfig", devicesToIgnoreConfig); }

private:
    void StartService(Camera& mainCamera)
    {
        isInitWasCalled = true;
        service = InGameAdService::Create(ReadRecord<AdServiceSettings>("Config/AdService"));
        if (service)
            service->Start(mainCamera, [this, mailbox = mailbox](const std::string& currency, double revenue)
                           { mailbox->Post([=, this] { SendLtvEvent(currency, revenue); }); });
    }

    void SendLtvEvent(const std::string& currency, double value)
    {
        constexpr const char* format = "MREC";
        constexpr const char* platform = "InGame";
        Log::Info("Sending LTV event for {}", format);
        analyticsManager->SendEventParams(AnalyticsEventType::AdIgImpression,
                                          {{"currency", currency},
                                           {"value", value},
                                           {"ad_format", format},
                                           {"ad_platform", platform},
                                           {"install_date", InstallDate(*preferenceManager)}});
        profileAnalyticsManager->ReportRevenue(
            {.amount = value, .currency = currency, .adType = format, .adNetwork = platform});
    }

    DevicesToIgnoreConfig* devicesToIgnoreConfig = nullptr; // set by designers

    Inject<IAnalyticsManager> analyticsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IDravonProfileAnalyticsManager> profileAnalyticsManager;

    const std::shared_ptr<AdMailbox> mailbox = std::make_shared<AdMailbox>();
    std::unique_ptr<InGameAdService> service;
    bool isInitializationEnabled = false;
    bool isInitWasCalled = false; // the service starts once a run
};
static const ComponentClass<InGameAdsManager> componentClass{"InGameAdsManager", Singleton};
