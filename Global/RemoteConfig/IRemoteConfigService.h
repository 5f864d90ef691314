#pragma once

#include "Bindero/Core/IBean.h"
#include "Engine/Time/DateTime.h"

#include <functional>
#include <map>
#include <string>

enum class RemoteFetchStatus
{
    Success,
    Pending,
    Throttled,
    Failure
};

// How a request ended, and what the service says of its last fetch.
struct RemoteFetch
{
    enum class Ending
    {
        Completed,
        Canceled,
        Faulted
    };
    Ending ending = Ending::Completed;
    RemoteFetchStatus status = RemoteFetchStatus::Success;
    DateTime throttledUntil = {};
};

// The outside service where operators set values after release. It calls back on the main thread.
class IRemoteConfigService : public virtual IBean
{
public:
    using Values = std::map<std::string, std::string>;

    // What GetValue answers for keys that the operators did not set.
    virtual void SetDefaults(const Values& defaults, std::function<void()> done) = 0;

    // Asks for the values of this moment, whatever is known from before.
    virtual void Fetch(std::function<void(const RemoteFetch&)> done) = 0;

    // From now on GetValue answers with the fetched values.
    virtual void Activate(std::function<void()> done) = 0;

    virtual std::string GetValue(const std::string& key) const = 0;
};
