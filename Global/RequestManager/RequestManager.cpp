#include "Global/RequestManager/RequestManager.h"

#include "Global/RequestManager/GetTimeRequest.h"

static const ComponentClass<RequestManager> componentClass{"RequestManager", Singleton};

namespace
{
constexpr const char* AuthTokenName = "Auth-Token";
constexpr const char* TimePath = "/getTime_1_0";
}

void RequestManager::Describe(Fields& fields)
{
    fields("retryTimeouts", retryTimeouts);
}

void RequestManager::PostResolved()
{
    timeService = ReadRecord<TimeService>("Config/TimeService");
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
    if (timeService.IsOnDevice())
    {
        GetTimeResponse response;
        response.httpCode = 200;
        response.message = TimeService::AnswerOfDevice();
        return callback(response);
    }
    if (!IsInitialized())
    {
        GetTimeResponse response;
        response.errorMessage = "No access token";
        return callback(response);
    }
    const std::map<std::string, std::string> authTokenHeader{{AuthTokenName, timeServiceAccessToken}};
    const auto job = [this, callback, contextType, authTokenHeader](const ExecuteInfo& info)
    {
        GetTimeRequest request(timeService.address + TimePath, authTokenHeader, *baseParams);
        const auto answer = [callback, response = request.PerformReliableRequest(info.Stop())] { callback(response); };
        // An answer that is awaited beyond the scene must not be lost with it.
        if (contextType == EventContextType::Global)
            mainThreadExecutor->RunGlobal(answer, {"RequestManager", 1});
        else
            mainThreadExecutor->Run(answer);
    };
    externalThreadExecuter->Run(job, contextType);
}
