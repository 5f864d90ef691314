#pragma once

#include "Engine/Time/DateTime.h"

#include <map>
#include <string>

class Fields;

// The answer of a web service, or the reason why there is none.
class BaseResponse
{
public:
    virtual ~BaseResponse() = default;

    virtual bool IsOk() const { return httpCode == 200; }
    std::string GetErrorMessage() const;

    std::map<std::string, std::string> headers;
    int httpCode = 0; // 0 when there was no answer
    std::string errorMessage;
};

class GetTimeResponse final : public BaseResponse
{
public:
    // Only a time that a calendar can hold counts.
    bool IsOk() const override { return BaseResponse::IsOk() && message > 0 && message <= LastMessage; }
    DateTime DateTimeUTC() const { return DateTime::FromUnixMilliseconds(message); }

    void Describe(Fields& fields);

    int64_t message = 0; // milliseconds since 1970, UTC

private:
    static constexpr int64_t LastMessage = 253402300799999; // the end of the year 9999
};
