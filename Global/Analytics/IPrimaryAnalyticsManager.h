#pragma once

#include "Bindero/Core/IBean.h"

#include <functional>

// Starts the outside service for analytics and remote configuration.
class IPrimaryAnalyticsManager : public virtual IBean
{
public:
    virtual bool IsInit() const = 0;

    // Called once, as soon as the service is ready, on any thread.
    virtual void OnPrimaryAnalyticsReady(std::function<void()> listener) = 0;
};
