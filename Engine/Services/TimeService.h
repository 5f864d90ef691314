#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Time/DateTime.h"

#include <string>

class Fields;

// Who tells the time that rewards and offers go by: Config/TimeService.json.
struct TimeService
{
    // A server can't be fooled by turning the clock. The device needs no network and no access token.
    NAMED_MEMBER_ENUM(Form, Server = 0, Device = 1)

    Form form = Form::Server;
    std::string address; // of the server

    bool IsOnDevice() const { return form == Form::Device; }

    // What a server would answer: milliseconds since 1970, UTC.
    static int64_t AnswerOfDevice() { return DateTime::UtcNow().ToUnixMilliseconds(); }

    void Describe(Fields& fields);
};
