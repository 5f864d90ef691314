#pragma once

#include "Common/PanelManager/IView.h"

#include <string_view>

// Tells the player why something cannot be done.
class IMessageView : public virtual IView
{
public:
    virtual void OpenWithMessage(std::string_view key) = 0;
};
