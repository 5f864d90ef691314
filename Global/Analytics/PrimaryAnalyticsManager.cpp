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
    AnalyticsService::Get().CheckDependencies([start = start, consent = HasConsent()](bool isAvailable)
                                              { start->End(isAvailable, consent); });
}

bool PrimaryAnalyticsManager::HasConsent() const
{
    return !PrivacyPolicyPrefs::MayNeedConsent() || sharedPreferencesManager->GetPurposeConsent(PurposeConsentNumber);
}

bool PrimaryAnalyticsManager::Start::IsReady()
{
    const std::lock_guard lock(mutex);
    return state == State::Ready;
}

void PrimaryAnalyticsManager::Start::Join(std::function<void()> listener)
{
    {
        const std::lock_guard lock(mutex);
        if (state == State::Waiting)
            return listeners.push_back(std::move(listener));
        if (state == State::Failed)
            return;
    }
    listener();
}

void PrimaryAnalyticsManager::Start::End(bool isAvailable, bool consent)
{
    std::vector<std::function<void()>> waiting;
    {
        const std::lock_guard lock(mutex);
        if (state != State::Waiting)
            return;
        state = isAvailable ? State::Ready : State::Failed;
        waiting.swap(listeners);
    }
    if (!isAvailable)
        return;
    Log::Info("Analytics collects events: {}", consent);
    AnalyticsService::Get().SetCollection(consent, consent);
    for (const auto& listener : waiting)
        listener();
}
