#pragma once

#include "Common/PanelManager/IView.h"

// Marks what hides the views of a canvas.
class IUIHider : public virtual Tracked
{
};

// The views of one canvas. Those that are none are not open.
class IPanelManager : public virtual IBean
{
public:
    virtual void OpenPanel(IView& view) = 0;
    virtual void ClosePanel(IView& view) = 0;

    virtual IView* GetCurrentOpenedContentView() const = 0;
    virtual IView* GetCurrentToolbarView() const = 0;

    virtual bool IsHaveOpenedPopup() const = 0;
    virtual void CloseOpenedPopup() = 0;

    // The uppermost one.
    virtual IView* GetOpenedPopUp() const = 0;

    // Hidden as long as somebody wants it to be and lives.
    virtual void HideUI(IUIHider& hider) = 0;
    virtual void UnhideUI(IUIHider& hider) = 0;

    // All but the banner.
    virtual void CloseAllPanels() = 0;
    virtual void ResetActiveInputCallers() = 0;
};
