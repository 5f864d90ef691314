#include "Engine/Objects/ComponentClass.h"
#include "Global/Testing/QuietAnalytics.h"

class StandinAnalyticsManager final : public Component, public QuietAnalytics
{
};
static const ComponentClass<StandinAnalyticsManager> componentClass{"AnalyticsManager", Singleton};
