#pragma once

#include "Common/Logger/ILogger.h"
#include "Global/Analytics/IPrimaryAnalyticsManager.h"
#include "Global/RemoteConfig/IRemoteConfigService.h"
#include "Global/RemoteConfig/RemoteConfigParameter.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <span>

// Brings the values of the outside service, once.
class PrimaryRemoteConfigLoader
{
public:
    PrimaryRemoteConfigLoader(IPrimaryAnalyticsManager& primaryAnalyticsManager, IRemoteConfigService& service,
                              IMainThreadExecutor& mainThreadExecutor, ILogger& logger);

    // Waits for the service. The handler is called on the main thread when the values are there, else never.
    void StartLoadRemoteConfig(IRemoteConfigService::Values defaults, std::function<void()> onRemoteConfigLoaded);

    // Parameters whose value cannot be used keep theirs.
    void ReadConfig(std::span<RemoteConfigParameter> parameters) const;

private:
    void Initialize();
    void OnFetched(const RemoteFetch& fetch);

    IPrimaryAnalyticsManager& primaryAnalyticsManager;
    IRemoteConfigService& service;
    IMainThreadExecutor& mainThreadExecutor;
    ILogger& logger;
    IRemoteConfigService::Values defaults;
    std::function<void()> onRemoteConfigLoaded;
};
