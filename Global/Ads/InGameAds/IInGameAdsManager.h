#pragma once

#include "Bindero/Core/IBean.h"

class InGameAdService;

// Runs the service that shows advertisements within scenes.
class IInGameAdsManager : public virtual IBean
{
public:
    // Lets it start also on a device that is listed as one to ignore.
    virtual void Init() = 0;

    // None until there is a camera, and on devices on which it doesn't work.
    virtual InGameAdService* GetService() const = 0;
};
