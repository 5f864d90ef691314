#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/IPanelManager.h"
#include "Engine/Objects/Component.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"

#include <vector>

// Decides what a canvas shows, and gives the focus to its uppermost pop-up, or without one to content and toolbar.
class PanelManager final : public Component, public IPanelManager, public IPostResolved
{
public:
    void PostResolved() override;

    void OpenPanel(IView& view) override;
    void ClosePanel(IView& view) override;
    IView* GetCurrentOpenedContentView() const override { return currentContent.Get(); }
    IView* GetCurrentToolbarView() const override { return currentToolbar.Get(); }
    bool IsHaveOpenedPopup() const override { return GetOpenedPopUp(); }
    void CloseOpenedPopup() override;
    IView* GetOpenedPopUp() const override;
    void HideUI(IUIHider& hider) override;
    void UnhideUI(IUIHider& hider) override;
    void CloseAllPanels() override;
    void ResetActiveInputCallers() override;

    // Notices pop-ups and hiders that were destroyed.
    void LateFrame() override;

private:
    using Slot = Ref<IView>;

    // None for pop-ups. Fails when there is no such place.
    Slot* SlotOf(ViewType type);

    void OpenInSlot(Slot& slot, IView& view);
    void OpenPopUp(IView& view);
    void ClosePopUp(IView& view);
    void GiveFocus();
    void TakeFocus();
    void LoseFocus(IView& view);
    void FocusBelowPopUps(bool focus);
    void ShowPanels(bool show);

    Inject<ICanvasManager> canvasManager;
    Inject<IBackButtonManager> backButtonManager;

    std::vector<Slot> openedPopUps; // the uppermost last
    std::vector<Ref<IUIHider>> hiders;
    Slot currentContent;
    Slot currentToolbar;
    Slot currentBanner;
    std::vector<IView*> losingFocus; // told about it right now
};
