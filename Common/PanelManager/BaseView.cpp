#include "Common/PanelManager/BaseView.h"

#include "Engine/Time/Time.h"

void BaseView::PostResolved()
{
    for (IFocusHandler* handler : Object().GetAllInChildren<IFocusHandler>(true))
        focusHandlers.push_back(handler);
    for (InputCaller* caller : Object().GetAllInChildren<InputCaller>(true))
        inputCallers.push_back(caller);
}

void BaseView::Open()
{
    openTime = Time::UnscaledNow();
    isOpened = true;
    panelManager->OpenPanel(*this);
    isOpened = true; // a view that takes its own place was closed by that
    if (IUIController* controller = GetCurrentController())
        controller->OnOpen();
}

void BaseView::Close()
{
    isOpened = false;
    if (IUIController* controller = GetCurrentController())
        controller->OnClose();
    panelManager->ClosePanel(*this);
}

void BaseView::OnFocus()
{
    if (IUIController* controller = GetCurrentController())
        controller->OnFocus();
    for (const Ref<IFocusHandler>& handler : focusHandlers)
        if (handler)
            handler->OnFocus();
}

void BaseView::OnFocusLost()
{
    if (IUIController* controller = GetCurrentController())
        controller->OnFocusLost();
    for (const Ref<IFocusHandler>& handler : focusHandlers)
        if (handler)
            handler->OnFocusLost();
}

bool BaseView::IsAnswerMeant() const
{
    constexpr double surprise = 1.0; // seconds
    return Time::UnscaledNow() > openTime + surprise;
}

void BaseView::ResetInputCallers()
{
    for (const Ref<InputCaller>& caller : inputCallers)
        if (caller)
            caller->ResetToDefaultState();
}
