#include "Engine/Services/SimulatedAnalyticsService.h"

AnalyticsService& AnalyticsService::Get()
{
    static SimulatedAnalyticsService simulated;
    return current ? *current : simulated;
}
