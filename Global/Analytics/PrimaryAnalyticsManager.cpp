#include "Global/Analytics/PrimaryAnalyticsManager.h"

#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ExceptionListener.h"
#include "Engine/Services/AnalyticsService.h"

#include <mutex>
#include <set>

static const ComponentClass<PrimaryAnalyticsManager> componentClass{"PrimaryAnalyticsManager", Singleton};

namespace
{
constexpr int PurposeConsentNumber = 10;      // to develop and improve services
constexpr size_t MostReportedExceptions = 50; // in one run

// What fails in one frame does so in the next ones, too, and may name another number each time.
void ReportOnce(const std::string& exception)
{
    static std::mutex mutex;
    static std::set<std::string> reported;
    {
        const std::scoped_lock lock(mutex);
        if (reported.size() == MostReportedExceptions || !reported.insert(exception).second)
            return;
    }
    AnalyticsService::Get().ReportError(exception);
}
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
                           SetExceptionListener(consent ? ReportOnce : nullptr);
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
