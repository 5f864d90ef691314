#include "Global/Analytics/ProfileAttributesUpdater.h"

#include <cmath>

static const ComponentClass<ProfileAttributesUpdater> componentClass{"ProfileAttributesUpdater", Singleton};

namespace
{
constexpr const char* FirstECPMSentKey = "FirstECPMSentKey";
}

void ProfileAttributesUpdater::PostResolved()
{
    remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(this, &ProfileAttributesUpdater::OnRemoteConfigLoaded,
                                                              EventContextType::Global);
}

void ProfileAttributesUpdater::OnRemoteConfigLoaded(const OnLoadRemoteConfigEventParametrs&)
{
    profileAnalyticsManager->ReportUserProfileAttribute(
        ProfileAttributeNames::AudienceName,
        remoteConfigManager->GetStringValue(RemoteConfigParameterName::AudienceName));
}

void ProfileAttributesUpdater::ReportRevenueAttributes(double revenue)
{
    if (revenue <= 0.0 || preferenceManager->LoadValue(FirstECPMSentKey, false))
        return;
    const double ecpm = revenue * 1000.0;
    profileAnalyticsManager->ReportUserProfileAttribute(ProfileAttributeNames::FirstECPM, ecpm);
    profileAnalyticsManager->ReportUserProfileAttribute(ProfileAttributeNames::FirstECPMCohort,
                                                        CalculateECPMCohort(ecpm));
    preferenceManager->SaveValue(FirstECPMSentKey, true);
}

double ProfileAttributesUpdater::CalculateECPMCohort(double ecpm)
{
    const double step = ecpm < 1.0 ? 0.1 : ecpm < 2.0 ? 0.2 : ecpm < 5.0 ? 0.5 : ecpm < 10.0 ? 1.0 : 5.0;
    return step * std::floor(ecpm / step);
}
