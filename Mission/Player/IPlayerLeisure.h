#pragma once

#include "Bindero/Core/IBean.h"

// Asked before a window opens by itself.
class IPlayerLeisure : public virtual IBean
{
public:
    // The player stands or walks about, nobody is after him, no finger is on the screen or was just now, and nothing
    // else wants his attention: a lesson, a film, another window.
    virtual bool HasLeisure() const = 0;
};
