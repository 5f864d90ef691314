#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/Logger/MainThreadLogger.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/RemoteConfig/PrimaryRemoteConfigLoader.h"

#include <optional>

class RemoteConfigManager final : public Component, public EventOwner<IRemoteConfigManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<IMainThreadExecutor>;

    RemoteConfigManager();

    int64_t GetLongValue(RemoteConfigParameterName name) const override { return GetValue<int64_t>(name, 1); }
    double GetDoubleValue(RemoteConfigParameterName name) const override { return GetValue(name, 1.0); }
    std::string GetStringValue(RemoteConfigParameterName name) const override { return GetValue(name, std::string()); }
    bool GetBoolValue(RemoteConfigParameterName name) const override { return GetValue(name, false); }

    void PostResolved() override;

private:
    // The fallback answers for a parameter of another type or none at all.
    template <class T>
    T GetValue(RemoteConfigParameterName name, T fallback) const;

    void OnRemoteConfigLoaded();
    void ApplyRemoteConfig();

    Inject<IAnalyticsManager> analyticsManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IMainThreadExecutor> mainThreadExecutor;
    Inject<IPrimaryAnalyticsManager> primaryAnalyticsManager;
    Inject<IRemoteConfigService> remoteConfigService;

    std::vector<RemoteConfigParameter> parameters;
    MainThreadLogger logger;
    std::optional<PrimaryRemoteConfigLoader> configLoader;
};
