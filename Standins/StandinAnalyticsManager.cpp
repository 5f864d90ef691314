#include "Engine/Objects/ComponentClass.h"
#include "Global/Analytics/IAnalyticsManager.h"

// Sends nothing.
class StandinAnalyticsManager final : public Component, public IAnalyticsManager
{
public:
    void PostResolved() override {}
    void SendEvent(AnalyticsEventType, std::string_view) override {}
    void SendEventParams(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}
    void SetUserProperty(std::string_view, std::string_view) override {}
    void SetAnalyticsEnabled(bool) override {}
};
static const ComponentClass<StandinAnalyticsManager> componentClass{"AnalyticsManager", Singleton};
