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
    {
        slot->OnFocusLost();
        slot->Close();
    }
    slot = &view;
    if (openedPopUps.empty() && &slot != &currentBanner)
        view.OnFocus();
}

void PanelManager::OpenPopUp(IView& view)
{
    if (view.IsOverlapFocus())
    {
        if (openedPopUps.empty())
            FocusBelowPopUps(false);
        else
            openedPopUps.back()->OnFocusLost();
    }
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
        view.OnFocusLost();
        *slot = nullptr;
    }
    view.GetSceneObject().SetActive(false);
}

void PanelManager::ClosePopUp(IView& view)
{
    view.OnFocusLost();
    std::erase(openedPopUps, &view);
    if (!view.IsOverlapFocus())
        return;
    if (openedPopUps.empty())
        FocusBelowPopUps(true);
    else
        openedPopUps.back()->OnFocus();
}

void PanelManager::FocusBelowPopUps(bool focus)
{
    for (const Slot& slot : {currentContent, currentToolbar})
        if (slot && focus)
            slot->OnFocus();
        else if (slot)
            slot->OnFocusLost();
}

IView* PanelManager::GetOpenedPopUp() const
{
    return openedPopUps.empty() ? nullptr : openedPopUps.back().Get();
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
        popUps[i]->Close();
    for (const Slot& slot : {currentContent, currentToolbar})
        if (slot)
            slot->Close();
}

void PanelManager::ResetActiveInputCallers()
{
    for (size_t i = openedPopUps.size(); i-- > 0;)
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
        popUp->GetSceneObject().SetActive(show);
}
