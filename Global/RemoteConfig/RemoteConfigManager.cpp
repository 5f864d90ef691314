#include "Global/RemoteConfig/RemoteConfigManager.h"

static const ComponentClass<RemoteConfigManager> componentClass{"RemoteConfigManager", Singleton};

RemoteConfigManager::RemoteConfigManager() : parameters(RemoteConfigParameter::Defaults()) {}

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
    using Name = RemoteConfigParameterName;
    analyticsManager->SetAnalyticsEnabled(GetBoolValue(Name::EnableAnalytics));
    const std::string audience = std::to_string(GetLongValue(Name::AudienceNumber));
    analyticsManager->SendEvent(AnalyticsEventType::AudienceNumber, audience);
    analyticsManager->SetUserProperty("audience_number", audience);
    eventController.RaiseEvent<OnLoadRemoteConfigEvent>({});
}
