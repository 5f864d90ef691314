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
