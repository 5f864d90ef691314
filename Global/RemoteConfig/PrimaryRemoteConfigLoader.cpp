#include "Global/RemoteConfig/PrimaryRemoteConfigLoader.h"

PrimaryRemoteConfigLoader::PrimaryRemoteConfigLoader(IPrimaryAnalyticsManager& primaryAnalyticsManager,
                                                     IRemoteConfigService& service,
                                                     IMainThreadExecutor& mainThreadExecutor, ILogger& logger)
    : primaryAnalyticsManager(primaryAnalyticsManager), service(service), mainThreadExecutor(mainThreadExecutor),
      logger(logger)
{
}

void PrimaryRemoteConfigLoader::StartLoadRemoteConfig(IRemoteConfigService::Values newDefaults,
                                                      std::function<void()> newOnRemoteConfigLoaded)
{
    defaults = std::move(newDefaults);
    onRemoteConfigLoaded = std::move(newOnRemoteConfigLoaded);
    if (primaryAnalyticsManager.IsInit())
        Initialize();
    else
        primaryAnalyticsManager.OnPrimaryAnalyticsReady(
            [this] {
                mainThreadExecutor.RunGlobal([this] { Initialize(); }, {"PrimaryRemoteConfigLoader", 1});
            });
}

void PrimaryRemoteConfigLoader::Initialize()
{
    service.SetDefaults(defaults, [this] { service.Fetch([this](RemoteFetchStatus status) { OnFetched(status); }); });
}

void PrimaryRemoteConfigLoader::OnFetched(RemoteFetchStatus status)
{
    switch (status)
    {
    case RemoteFetchStatus::Pending:
        return logger.Log("Latest Fetch call still pending.");
    case RemoteFetchStatus::Throttled:
        return logger.Log("Fetch throttled");
    case RemoteFetchStatus::Failure:
        return logger.Log("Fetch failed for unknown reason");
    case RemoteFetchStatus::Success:
        logger.Log("Fetch completed successfully!");
    }
    service.Activate(
        [this]
        {
            logger.Log("Remote data loaded and ready.");
            onRemoteConfigLoaded();
        });
}

void PrimaryRemoteConfigLoader::ReadConfig(std::span<RemoteConfigParameter> parameters) const
{
    // Values stay out of the log: one of them is a secret.
    for (RemoteConfigParameter& parameter : parameters)
        if (!parameter.Parse(service.GetValue(parameter.Key())))
            logger.LogError("Fail parse " + parameter.Key());
}
