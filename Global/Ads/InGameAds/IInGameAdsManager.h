#pragma once

#include "Bindero/Core/IBean.h"

class InGameAdService;

// Runs the service that shows advertisements within scenes.
class IInGameAdsManager : public virtual IBean
{
public:
    // None until there is a camera, and on devices on which it doesn't work.
    virtual InGameAdService* GetService() const = 0;
};
