#pragma once

#include "Common/PanelManager/IView.h"

#include <functional>

class AppInfo;

// Shows one of our games on the whole screen. The player can close it after some seconds.
class IAdsFullScreenView : public virtual IView
{
public:
    using IView::Open;
    virtual void Open(const AppInfo& app, std::function<void()> closeAction) = 0;

    bool CanBeClosedWithBackButton() const { return false; }
};

// The game stands still while it is open.
class IAdsFullScreenController : public virtual IUIController
{
public:
    virtual void Download(const AppInfo& app) = 0;
};
