#pragma once

#include "Common/PanelManager/IView.h"

#include <string_view>

// Tells the player why something cannot be done.
class IMessageView : public virtual IView
{
public:
    // What he has just tried.
    virtual void OpenWithMessage(std::string_view key) = 0;

    // Something else. It may come up under his thumb, so "OK" doesn't count at once.
    virtual void Interrupt(std::string_view key) = 0;
};
