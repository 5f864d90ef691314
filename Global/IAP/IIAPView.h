#pragma once

#include "Common/PanelManager/IView.h"

NAMED_ENUM(IAPViewTab, None = -1, Credits = 0, Gems = 100)

// Where the player gets money and gems.
class IIAPView : public virtual IView
{
public:
    using IView::Open; // on Credits
    virtual void Open(IAPViewTab tab, bool needCloseAfterBuying = false) = 0;
    virtual void SetAdsStatus(bool isReady) = 0;
    virtual IAPViewTab GetOpenedViewTab() const = 0;
    virtual void SwitchViewTab(IAPViewTab newViewTab) = 0;
};

class IIAPUIController : public virtual IUIController
{
public:
    using IUIController::OnOpen;

    // The player opens the window, or another tab of it.
    virtual void OpenPanelEvent() = 0;
    virtual void OnOpen(IAPViewTab viewTab) = 0;

    // Shows an advertisement and pays for it.
    virtual void AdsClicked(IAPViewTab viewTab) = 0;
    virtual int GetMoneyForAds() const = 0;
    virtual int GetGemsForAds() const = 0;
};
