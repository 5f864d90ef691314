#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"

// Reports what a player is worth.
class ProfileAttributesUpdater final : public Component, public IPostResolved
{
public:
    using PostResolveDependency = Types<IRemoteConfigManager, IDravonProfileAnalyticsManager, IPreferenceManager>;

    void PostResolved() override;

    // What one full-screen advertisement has earned. Only the first one in the player's life counts.
    void ReportRevenueAttributes(double revenue);

    // Players whose thousand advertisements earn about as much.
    static double CalculateECPMCohort(double ecpm);

private:
    void OnRemoteConfigLoaded(const OnLoadRemoteConfigEventParametrs&);

    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<IDravonProfileAnalyticsManager> profileAnalyticsManager;
    Inject<IPreferenceManager> preferenceManager;
};
