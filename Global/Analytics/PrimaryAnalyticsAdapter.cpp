#include "Engine/Device/Device.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Services/AnalyticsService.h"
#include "Global/Analytics/IAnalyticsAdapter.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"

// Sends as soon as the service is ready, in the order of the events.
class PrimaryAnalyticsAdapter final : public Component, public IAnalyticsAdapter
{
public:
    void Init(IPrimaryAnalyticsManager& manager) override
    {
        primaryAnalyticsManager = &manager;
        const std::string userId = Device::UniqueId();
        manager.OnPrimaryAnalyticsReady(
            [userId]
            {
                AnalyticsService& service = AnalyticsService::Get();
                service.SetUserId(userId); // first, since it tells whose the others are
                service.SetUserProperty("dravon_user_id", userId);
                service.SetUserProperty("sign_up_method", "Google");
            });
    }

    void SetUserProperty(const std::string& propName, const std::string& value) override
    {
        primaryAnalyticsManager->OnPrimaryAnalyticsReady([=]
                                                         { AnalyticsService::Get().SetUserProperty(propName, value); });
    }

    void SendEvent(const std::string& eventName, const std::string& valueName, const std::string& value) override
    {
        SendEventParam(eventName, valueName, value, {});
    }

    void SendEventParam(const std::string& eventName, const std::string& valueName, const std::string& value,
                        const AnalyticsParameters& parameters) override
    {
        AnalyticsService::Parameters converted;
        for (const auto& [name, parameter] : parameters)
            std::visit([&, &name = name](const auto& v) { converted.emplace_back(name, Convert(v)); }, parameter);
        primaryAnalyticsManager->OnPrimaryAnalyticsReady(
            [name = ConcatEventName(eventName, valueName, value), converted = std::move(converted)]
            { AnalyticsService::Get().LogEvent(name, converted); });
    }

private:
    static std::string Convert(const std::string& text) { return text; }
    static int64_t Convert(int number) { return number; }
    static int64_t Convert(int64_t number) { return number; }
    static double Convert(double number) { return number; }

    IPrimaryAnalyticsManager* primaryAnalyticsManager = nullptr;
};
static const ComponentClass<PrimaryAnalyticsAdapter> componentClass{"PrimaryAnalyticsAdapter"};
