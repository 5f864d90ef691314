#pragma once

#include "Bindero/Core/IBean.h"

// Asked before a window opens by itself.
class IPlayerLeisure : public virtual IBean
{
public:
    // The player stands or walks about, nobody is after him, and no finger is on the screen or was just now.
    virtual bool HasLeisure() const = 0;
};
