#include "Global/Analytics/PrimaryAnalyticsManager.h"

#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Log/Log.h"
#include "Engine/Services/AnalyticsService.h"

static const ComponentClass<PrimaryAnalyticsManager> componentClass{"PrimaryAnalyticsManager", Singleton};

namespace
{
constexpr int PurposeConsentNumber = 10; // to develop and improve services
}

void PrimaryAnalyticsManager::PostResolved()
{
    AnalyticsService::Get().CheckDependencies(
        [start = start, consent = HasConsent()](bool isAvailable)
        {
            start->End(isAvailable,
                       [consent]
                       {
                           Log::Info("Analytics collects events: {}", consent);
                           AnalyticsService::Get().SetCollection(consent, consent);
                       });
        });
}

bool PrimaryAnalyticsManager::HasConsent() const
{
    return !PrivacyPolicyPrefs::MayNeedConsent() || sharedPreferencesManager->GetPurposeConsent(PurposeConsentNumber);
}

void PrimaryAnalyticsManager::CrashLog(const std::string& message)
{
    if (IsInit())
        AnalyticsService::Get().AddToCrashReports(message);
}

void PrimaryAnalyticsManager::CrashLogException(const std::string& message)
{
    if (IsInit())
        AnalyticsService::Get().ReportError(message);
}
