#pragma once

#include "Common/PanelManager/IView.h"

class AppInfo;

// Shows one of our games in a strip at the lower edge of the menu.
class IAdsBannerView : public virtual IView
{
public:
    using IView::Open;
    virtual void Open(const AppInfo& app) = 0;
};

class IAdsBannerController : public virtual IUIController
{
public:
    virtual void Download(const AppInfo& app) = 0;
};
