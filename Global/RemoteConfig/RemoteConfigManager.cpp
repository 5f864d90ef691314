#include "Global/RemoteConfig/RemoteConfigManager.h"

static const ComponentClass<RemoteConfigManager> componentClass{"RemoteConfigManager", Singleton};

namespace
{
using Name = RemoteConfigParameterName;

std::vector<RemoteConfigParameter> DefaultParameters()
{
    constexpr int64_t notSet = -1;
    return {
        {Name::AudienceName, std::string()},
        {Name::AudienceNumber, notSet},
        {Name::RewardAdsTime, notSet},       // seconds between rewarded adverts
        {Name::InterstitialAdsTime, notSet}, // seconds between full-screen adverts
        {Name::GameplayStatusUpdateTime, int64_t{180}},
        {Name::MediumQualityFPSThreshold, 35.5},
        {Name::HighQualityFPSThreshold, 40.5},
        {Name::UltraQualityFPSThreshold, 55.5},
        {Name::ApplyResolutionScale, false},
        {Name::EnableAnalytics, true},
        {Name::EnableCurrentTracking, true},
        {Name::EnableTotalTracking, false},
        {Name::EnableFSAfterDeath, false},
        {Name::TimeServiceAccessToken, std::string()},
        {Name::EnableDontDie, true},
    };
}
}

RemoteConfigManager::RemoteConfigManager() : parameters(DefaultParameters()) {}

void RemoteConfigManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    configLoader.emplace(*primaryAnalyticsManager, *remoteConfigService, *mainThreadExecutor, logger);
    IRemoteConfigService::Values defaults;
    for (const RemoteConfigParameter& parameter : parameters)
        defaults[parameter.Key()] = parameter.ValueText();
    configLoader->StartLoadRemoteConfig(defaults, [this] { OnRemoteConfigLoaded(); });
}

template <class T>
T RemoteConfigManager::GetValue(RemoteConfigParameterName name, T fallback) const
{
    const auto parameter = std::ranges::find(parameters, name, &RemoteConfigParameter::parameterName);
    const T* value = parameter == parameters.end() ? nullptr : std::get_if<T>(&parameter->value);
    return value ? *value : fallback;
}

void RemoteConfigManager::OnRemoteConfigLoaded()
{
    configLoader->ReadConfig(parameters);
    mainThreadExecutor->RunGlobal([this] { ApplyRemoteConfig(); }, {"RemoteConfigManager", 1});
}

void RemoteConfigManager::ApplyRemoteConfig()
{
    analyticsManager->SetAnalyticsEnabled(GetBoolValue(Name::EnableAnalytics));
    const std::string audience = std::to_string(GetLongValue(Name::AudienceNumber));
    analyticsManager->SendEvent(AnalyticsEventType::AudienceNumber, audience);
    analyticsManager->SetUserProperty("audience_number", audience);
    eventController.RaiseEvent<OnLoadRemoteConfigEvent>({});
}
