#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Common/Logger/MainThreadLogger.h"
#include "Engine/Objects/Component.h"
#include "Engine/Services/TimeService.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/RequestManager/BaseRequest.h"
#include "Global/RequestManager/IRequestManager.h"
#include "Global/Threads/IExternalThreadExecuter.h"
#include "Global/Threads/IMainThreadExecutor.h"

#include <optional>

// The time service's form and address lie in Config/TimeService.json, its access token in the remote configuration.
class RequestManager final : public Component, public EventOwner<IRequestManager>, public IPostResolved
{
public:
    using PostResolveDependency = Types<IMainThreadExecutor, IExternalThreadExecuter, IRemoteConfigManager>;

    void GetServerTimeRequest(std::function<void(const GetTimeResponse&)> callback,
                              EventContextType contextType) override;
    bool IsInitialized() const override { return timeService.IsOnDevice() || !timeServiceAccessToken.empty(); }

    void Describe(Fields& fields) override;
    void PostResolved() override;

private:
    void UpdateToken();
    void OnLoadRemoteConfig(const OnLoadRemoteConfigEventParametrs&) { UpdateToken(); }

    // Set by designers
    std::vector<int> retryTimeouts{10000}; // milliseconds; an attempt for each

    Inject<IMainThreadExecutor> mainThreadExecutor;
    Inject<IExternalThreadExecuter> externalThreadExecuter;
    Inject<IJSONSerializer> jsonSerializer;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<ILoadSceneManager> loadSceneManager;

    TimeService timeService;
    std::string timeServiceAccessToken;
    RequestSpamChecker spamChecker;
    MainThreadLogger logger;
    std::optional<RequestBaseParams> baseParams;
};
