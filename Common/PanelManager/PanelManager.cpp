#include "Common/PanelManager/PanelManager.h"

#include "Engine/Interface/LayoutRect.h"

#include <algorithm>
#include <stdexcept>

static const ComponentClass<PanelManager> componentClass{"PanelManager", Singleton};

void PanelManager::PostResolved()
{
    canvasManager->PanelManagerResolved(*this);
    backButtonManager->PanelManagerResolved(*this);
}

PanelManager::Slot* PanelManager::SlotOf(ViewType type)
{
    switch (type)
    {
    case ViewType::Content:
        return &currentContent;
    case ViewType::Toolbar:
        return &currentToolbar;
    case ViewType::Banner:
        return &currentBanner;
    case ViewType::PopUp:
        return nullptr;
    }
    throw std::out_of_range("There is no place for views of type " + ::ToText(type));
}

void PanelManager::OpenPanel(IView& view)
{
    if (Slot* slot = SlotOf(view.GetViewType()))
        OpenInSlot(*slot, view);
    else
        OpenPopUp(view);
    if (hiders.empty())
        view.GetSceneObject().SetActive(true);
}

void PanelManager::OpenInSlot(Slot& slot, IView& view)
{
    if (slot)
        LoseFocus(*slot);
    if (slot) // unless that made it close itself
        slot->Close();
    slot = &view;
    if (!IsHaveOpenedPopup() && &slot != &currentBanner)
        view.OnFocus();
}

void PanelManager::OpenPopUp(IView& view)
{
    if (view.IsOverlapFocus())
        TakeFocus();
    std::erase(openedPopUps, &view);
    openedPopUps.push_back(&view);
    view.OnFocus();
    if (view.GetSceneObject().Get<LayoutRect>())
        view.GetSceneObject().SetAsLastSibling();
}

void PanelManager::ClosePanel(IView& view)
{
    if (Slot* slot = SlotOf(view.GetViewType()); !slot)
        ClosePopUp(view);
    else if (*slot == &view)
    {
        LoseFocus(view);
        if (*slot == &view)
            *slot = nullptr;
    }
    view.GetSceneObject().SetActive(false);
}

void PanelManager::ClosePopUp(IView& view)
{
    const size_t count = openedPopUps.size();
    LoseFocus(view);
    if (openedPopUps.size() < count)
        return; // it closed itself meanwhile
    std::erase(openedPopUps, &view);
    if (view.IsOverlapFocus())
        GiveFocus();
}

// Focus

void PanelManager::GiveFocus()
{
    if (IView* popUp = GetOpenedPopUp())
        popUp->OnFocus();
    else
        FocusBelowPopUps(true);
}

void PanelManager::TakeFocus()
{
    IView* popUp = GetOpenedPopUp();
    if (!popUp)
        return FocusBelowPopUps(false);
    const size_t count = openedPopUps.size();
    LoseFocus(*popUp);
    if (openedPopUps.size() < count) // it closed itself, and the focus went on to the next one
        TakeFocus();
}

// A view that closes itself when it loses the focus doesn't lose it again by that.
void PanelManager::LoseFocus(IView& view)
{
    if (std::ranges::find(losingFocus, &view) != losingFocus.end())
        return;
    struct Telling
    {
        ~Telling() { views.pop_back(); }
        std::vector<IView*>& views;
    };
    losingFocus.push_back(&view);
    const Telling telling{losingFocus};
    view.OnFocusLost();
}

void PanelManager::FocusBelowPopUps(bool focus)
{
    for (const Slot* slot : {&currentContent, &currentToolbar})
        if (*slot && focus)
            (*slot)->OnFocus();
        else if (*slot)
            LoseFocus(**slot);
}

void PanelManager::LateFrame()
{
    const bool wasUppermost = !openedPopUps.empty() && !openedPopUps.back();
    std::erase_if(openedPopUps, [](const Slot& popUp) { return !popUp; });
    if (wasUppermost)
        GiveFocus();
    if (std::erase_if(hiders, [](const auto& hider) { return !hider; }) && hiders.empty())
        ShowPanels(true);
}

// Pop-ups

IView* PanelManager::GetOpenedPopUp() const
{
    const auto uppermost = std::find_if(openedPopUps.rbegin(), openedPopUps.rend(),
                                        [](const Slot& popUp) { return static_cast<bool>(popUp); });
    return uppermost == openedPopUps.rend() ? nullptr : uppermost->Get();
}

void PanelManager::CloseOpenedPopup()
{
    if (IView* popUp = GetOpenedPopUp())
        popUp->Close();
}

void PanelManager::CloseAllPanels()
{
    const std::vector<Slot> popUps = openedPopUps;
    for (size_t i = popUps.size(); i-- > 0;)
        if (popUps[i])
            popUps[i]->Close();
    for (const Slot& slot : {currentContent, currentToolbar})
        if (slot)
            slot->Close();
}

void PanelManager::ResetActiveInputCallers()
{
    for (size_t i = openedPopUps.size(); i-- > 0;)
        if (openedPopUps[i])
            openedPopUps[i]->ResetInputCallers();
    for (const Slot& slot : {currentContent, currentToolbar})
        if (slot)
            slot->ResetInputCallers();
}

void PanelManager::HideUI(IUIHider& hider)
{
    hiders.push_back(&hider);
    ShowPanels(false);
}

void PanelManager::UnhideUI(IUIHider& hider)
{
    if (const auto place = std::ranges::find(hiders, &hider); place != hiders.end())
        hiders.erase(place);
    if (hiders.empty())
        ShowPanels(true);
}

void PanelManager::ShowPanels(bool show)
{
    for (const Slot& slot : {currentContent, currentToolbar})
        if (slot)
            slot->GetSceneObject().SetActive(show);
    for (const Slot& popUp : openedPopUps)
        if (popUp)
            popUp->GetSceneObject().SetActive(show);
}
