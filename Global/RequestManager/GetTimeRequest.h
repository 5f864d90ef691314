#pragma once

#include "Global/RequestManager/BaseRequest.h"

// Asks the time service for the time.
class GetTimeRequest final : public BaseRequest<GetTimeResponse>
{
public:
    GetTimeRequest(std::string url, std::map<std::string, std::string> authTokenHeader, const RequestBaseParams& params)
        : BaseRequest(params), request{
                                   .url = std::move(url), .headers = std::move(authTokenHeader), .largestAnswer = 65536}
    {
        request.isSecret = true; // for the token
        request.headers["Content-Type"] = "application/json";
    }

protected:
    std::string_view GetName() const override { return "GetTimeRequest"; }
    GetTimeResponse PerformRequest(int timeout, const std::stop_token& stop) override
    {
        request.stop = stop;
        request.timeoutMilliseconds = timeout;
        return Get(request);
    }

private:
    HttpRequest request;
};
