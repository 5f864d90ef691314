/*
 * Accepts events with their parameters and drops them, so callers can report freely without
 * anything being stored or sent.
 */
#include "Engine/Objects/ComponentClass.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"

// Tells nobody.
class StandinTimedAnalyticManager final : public Component, public ITimedAnalyticManager
{
public:
    void SendEvent(AnalyticsEventType, std::string_view, const AnalyticsParameters&) override {}
};
static const ComponentClass<StandinTimedAnalyticManager> componentClass{"TimedAnalyticManager", Singleton};
