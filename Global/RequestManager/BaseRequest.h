#pragma once

#include "Common/Logger/ILogger.h"
#include "Engine/Network/Http.h"
#include "Engine/Objects/TypeName.h"
#include "Global/Preference/IJSONSerializer.h"
#include "Global/RequestManager/BaseResponse.h"
#include "Global/RequestManager/RequestSpamChecker.h"

#include <concepts>
#include <vector>

// What all requests share.
struct RequestBaseParams
{
    std::vector<int> retryTimeouts; // milliseconds; an attempt for each
    const IJSONSerializer& jsonSerializer;
    RequestSpamChecker& spamChecker;
    ILogger& logger;
};

// An exchange with a web service, on a worker thread.
template <std::derived_from<BaseResponse> T>
class BaseRequest
{
public:
    virtual ~BaseRequest() = default;

    // Tries until there is an answer with status 200, no attempt is left or somebody stops it.
    T PerformReliableRequest(const std::stop_token& stop)
    {
        T response;
        for (const int timeout : params.retryTimeouts)
        {
            if (stop.stop_requested())
                return response;
            if (!params.spamChecker.TrySend(std::chrono::steady_clock::now()))
            {
                response = {};
                response.errorMessage = "Too many requests. Ignoring " + std::string(TypeName<T>());
                break;
            }
            response = PerformRequest(timeout, stop);
            if (response.httpCode == 200)
                break;
        }
        if (!response.IsOk() && !stop.stop_requested())
            params.logger.LogError(std::string(GetName()) + " error. " + response.GetErrorMessage());
        return response;
    }

protected:
    explicit BaseRequest(const RequestBaseParams& params) : params(params) {}

    virtual std::string_view GetName() const = 0; // for the log
    virtual T PerformRequest(int timeout, const std::stop_token& stop) = 0;

    T Get(const HttpRequest& request) const { return ResponseTo(request, Http::Get(request), "\n"); }
    T Post(const HttpRequest& request, const std::string& body) const
    {
        return ResponseTo(request, Http::Post(request, body), "");
    }

private:
    // The separator stands between the address and a failure in the log.
    T ResponseTo(const HttpRequest& request, const HttpAnswer& answer, const char* separator) const
    {
        if (!answer.HasAnswer() && !request.stop.stop_requested())
            params.logger.LogError(request.url + separator + answer.error);
        T response = Read(answer.body);
        response.headers = answer.headers;
        response.httpCode = answer.status;
        return response;
    }

    // Empty when the text is no such response.
    T Read(const std::string& json) const
    {
        try
        {
            return params.jsonSerializer.Deserialize<T>(json);
        }
        catch (const std::exception&)
        {
            return {};
        }
    }

    const RequestBaseParams& params;
};
