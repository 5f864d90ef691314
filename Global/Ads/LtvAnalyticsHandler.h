#pragma once

#include <string>

class IAnalyticsManager;
class IDravonProfileAnalyticsManager;
class IPreferenceManager;
class IPrimaryAnalyticsManager;
struct AdRevenue;

// Tells both analytics services what an advertisement has earned.
class LtvAnalyticsHandler
{
public:
    LtvAnalyticsHandler(IAnalyticsManager& analyticsManager, IPreferenceManager& preferenceManager,
                        IDravonProfileAnalyticsManager& profileAnalyticsManager,
                        IPrimaryAnalyticsManager& primaryAnalyticsManager);

    // The format is "Banner", "Interstitial" or "Rewarded".
    void SendLtvEvent(const std::string& adUnitId, const std::string& adFormat, const AdRevenue& revenue);

private:
    IAnalyticsManager& analyticsManager;
    IDravonProfileAnalyticsManager& profileAnalyticsManager;
    IPrimaryAnalyticsManager& primaryAnalyticsManager;
    const std::string installDate;
};

// The day of the first start, such as "20260131", two hours ahead of UTC.
std::string InstallDate(IPreferenceManager& preferenceManager);
