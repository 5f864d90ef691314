#include "Global/RemoteConfig/PrimaryRemoteConfigLoader.h"

#include <fmt/format.h>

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
    service.SetDefaults(defaults, [this] { service.Fetch([this](const RemoteFetch& fetch) { OnFetched(fetch); }); });
}

void PrimaryRemoteConfigLoader::OnFetched(const RemoteFetch& fetch)
{
    logger.Log(fetch.ending == RemoteFetch::Ending::Canceled  ? "Fetch canceled."
               : fetch.ending == RemoteFetch::Ending::Faulted ? "Fetch encountered an error."
                                                              : "Fetch completed successfully!");
    switch (fetch.status)
    {
    case RemoteFetchStatus::Pending:
        return logger.Log("Latest Fetch call still pending.");
    case RemoteFetchStatus::Throttled:
        return logger.Log("Fetch throttled until " + fetch.throttledUntil.ToText());
    case RemoteFetchStatus::Failure:
        return logger.Log("Fetch failed for unknown reason");
    case RemoteFetchStatus::Success:
        break;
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
    for (RemoteConfigParameter& parameter : parameters)
    {
        // Texts can always be read, so the one that is a secret never gets into the log.
        const std::string text = service.GetValue(parameter.Key());
        if (parameter.Parse(text))
            continue;
        if (std::holds_alternative<double>(parameter.value))
            logger.LogError("Fail parse " + parameter.Key());
        else
            logger.LogError(fmt::format("Remote config error while parsing {}, with value: {} to type {} exception:\n"
                                        "It is no value of that type",
                                        parameter.Key(), text,
                                        std::holds_alternative<bool>(parameter.value) ? "Boolean" : "Long"));
    }
}
