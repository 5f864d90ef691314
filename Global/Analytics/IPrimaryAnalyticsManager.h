#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>
#include <string>

// Starts the outside service for analytics and remote configuration.
class IPrimaryAnalyticsManager : public virtual IBean
{
public:
    virtual bool IsInit() const = 0;

    // Called once, as soon as the service is ready, on any thread.
    virtual void OnPrimaryAnalyticsReady(std::function<void()> listener) = 0;

    // A line that helps to understand a later crash. Dropped while the service is not ready.
    virtual void CrashLog(const std::string& message) = 0;

    // Something that players don't notice went wrong. Dropped while the service is not ready.
    virtual void CrashLogException(const std::string& message) = 0;
};
