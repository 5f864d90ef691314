#include "Engine/Objects/ComponentClass.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"

// Sends nothing. The outside service is there at once.
class StandinAnalyticsManager final : public Component, public IAnalyticsManager, public IPrimaryAnalyticsManager
{
public:
    void PostResolved() override {}
    void SendEvent(AnalyticsEventType, std::string_view) override {}
    void SendEventParams(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}
    void SetUserProperty(std::string_view, std::string_view) override {}
    void SetAnalyticsEnabled(bool) override {}

    bool IsInit() const override { return true; }
    void OnPrimaryAnalyticsReady(std::function<void()> listener) override { listener(); }
};
static const ComponentClass<StandinAnalyticsManager> componentClass{"StandinAnalyticsManager", Singleton};
