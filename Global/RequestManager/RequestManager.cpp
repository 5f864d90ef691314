#include "Global/RequestManager/RequestManager.h"

#include "Global/RequestManager/GetTimeRequest.h"

static const ComponentClass<RequestManager> componentClass{"RequestManager", Singleton};

namespace
{
constexpr const char* AuthTokenName = "Auth-Token";
constexpr const char* TimePath = "/getTime_1_0";

struct TimeServiceConfig
{
    std::string address;

    void Describe(Fields& fields) { fields("address", address); }
};
}

void RequestManager::Describe(Fields& fields)
{
    fields("retryTimeouts", retryTimeouts);
}

void RequestManager::PostResolved()
{
    timeServiceUrl = ReadRecord<TimeServiceConfig>("Config/TimeService").address + TimePath;
    baseParams.emplace(RequestBaseParams{retryTimeouts, *jsonSerializer, spamChecker, logger});
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    UpdateToken();
    remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(this, &RequestManager::OnLoadRemoteConfig,
                                                              EventContextType::Global);
}

void RequestManager::UpdateToken()
{
    timeServiceAccessToken = remoteConfigManager->GetStringValue(RemoteConfigParameterName::TimeServiceAccessToken);
    if (IsInitialized())
        eventController.RaiseEvent<OnInitializedRequestManagerEvent>({});
}

void RequestManager::GetServerTimeRequest(std::function<void(const GetTimeResponse&)> callback,
                                          EventContextType contextType)
{
    if (!IsInitialized())
    {
        GetTimeResponse response;
        response.errorMessage = "No access token";
        return callback(response);
    }
    const std::map<std::string, std::string> authTokenHeader{{AuthTokenName, timeServiceAccessToken}};
    const auto job = [this, callback, contextType, authTokenHeader](const ExecuteInfo& info)
    {
        GetTimeRequest request(timeServiceUrl, authTokenHeader, *baseParams);
        const auto answer = [callback, response = request.PerformReliableRequest(info.Stop())] { callback(response); };
        // An answer that is awaited beyond the scene must not be lost with it.
        if (contextType == EventContextType::Global)
            mainThreadExecutor->RunGlobal(answer, {"RequestManager", 1});
        else
            mainThreadExecutor->Run(answer);
    };
    externalThreadExecuter->Run(job, contextType);
}
