#include "Global/Ads/LtvAnalyticsHandler.h"

#include "Engine/Log/Log.h"
#include "Engine/Services/AdService.h"
#include "Engine/Services/ProfileService.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/Preference/IPreferenceManager.h"

namespace
{
constexpr const char* MediationPlatform = "Mediation";
constexpr int64_t UnknownRevenue = -1;
constexpr int64_t SuspiciousRevenue = 1; // a millionth
}

std::string InstallDate(IPreferenceManager& preferenceManager)
{
    const DateTime day =
        preferenceManager.LoadValue("FirstOpenDateTime", DateTime::Now()).ToUtc() + TimeSpan::FromHours(2.0);
    return fmt::format("{:04}{:02}{:02}", day.Year(), day.Month(), day.Day());
}

LtvAnalyticsHandler::LtvAnalyticsHandler(IAnalyticsManager& analyticsManager, IPreferenceManager& preferenceManager,
                                         IDravonProfileAnalyticsManager& profileAnalyticsManager,
                                         IPrimaryAnalyticsManager& primaryAnalyticsManager)
    : analyticsManager(analyticsManager), profileAnalyticsManager(profileAnalyticsManager),
      primaryAnalyticsManager(primaryAnalyticsManager), installDate(InstallDate(preferenceManager))
{
}

void LtvAnalyticsHandler::SendLtvEvent(const std::string& adUnitId, const std::string& adFormat,
                                       const AdRevenue& revenue)
{
    if (revenue.micros == UnknownRevenue)
        return;
    if (revenue.micros == SuspiciousRevenue)
        primaryAnalyticsManager.CrashLogException(fmt::format("Revenue = 1 / adUnitId = {} / adFormat = {} / currency "
                                                              "= {} / value = 1 / precisionType = {} / adSource = {} ",
                                                              adUnitId, adFormat, revenue.currency, revenue.precision,
                                                              revenue.source));

    const double amount = static_cast<double>(revenue.micros) / 1'000'000.0;
    Log::Info("Sending LTV event for {}", adFormat);
    analyticsManager.SendEventParams(AnalyticsEventType::AdImpression, {{"ad_unit_id", adUnitId},
                                                                        {"ad_format", adFormat},
                                                                        {"currency", revenue.currency},
                                                                        {"value", amount},
                                                                        {"precision", revenue.precision},
                                                                        {"ad_source", revenue.source},
                                                                        {"ad_platform", MediationPlatform},
                                                                        {"install_date", installDate}});
    profileAnalyticsManager.ReportRevenue({.amount = amount,
                                           .currency = revenue.currency,
                                           .adUnitId = adUnitId,
                                           .adType = adFormat,
                                           .precision = std::to_string(revenue.precision),
                                           .adNetwork = revenue.source});
}
