#include "Mission/Tutorial/ClickTutorialAgent.h"

#include "Engine/Interface/Button.h"
#include "Engine/Objects/ComponentClass.h"

#include <utility>

static const ComponentClass<ClickTutorialAgent> componentClass{"ClickTutorialAgent"};

void ClickTutorialAgent::Describe(Fields& fields)
{
    BaseTutorialAgent::Describe(fields);
    fields("onlyTutorialButton", onlyTutorialButton)("agentProcesedOnClick", agentProcesedOnClick);
    fields("setFirstOnScrollrect", setFirstOnScrollrect)("disableScrollrectOnActivate", disableScrollrectOnActivate);
    fields("scrollRect", scrollRect)("lopperScrollRect", lopperScrollRect);
}

void ClickTutorialAgent::ActivateAgent()
{
    if (disableScrollrectOnActivate)
        ToggleScrolls(false);
    BaseTutorialAgent::ActivateAgent();
    if (IsAgentInFocus())
        SelectInList();
    if (onlyTutorialButton)
        Object().SetActive(true);
}

void ClickTutorialAgent::OnFocus()
{
    BaseTutorialAgent::OnFocus();
    CallLaterUnscaled(0.0f, &ClickTutorialAgent::SelectInList); // a screen that opens selects something else first
}

void ClickTutorialAgent::SelectInList()
{
    auto* button = Object().Get<Button>();
    if (!button || !setFirstOnScrollrect || !IsActive())
        return;
    button->Click();
    if (lopperScrollRect)
        lopperScrollRect->SetSelectedItem(&GetRect());
}

void ClickTutorialAgent::DisableAgent()
{
    if (disableScrollrectOnActivate)
        ToggleScrolls(true);
    BaseTutorialAgent::DisableAgent();
    if (onlyTutorialButton)
        CallLaterUnscaled(0.1f, &ClickTutorialAgent::DeferedDeactivate);
}

void ClickTutorialAgent::ToggleScrolls(bool status)
{
    if (scrollRect)
        scrollRect->SetEnabled(status);
    if (lopperScrollRect)
        lopperScrollRect->dragable = status;
}

void ClickTutorialAgent::DeferedDeactivate()
{
    if (!IsActive())
        Object().SetActive(false);
}

void ClickTutorialAgent::PointerUp(Pointer&)
{
    if (std::exchange(isPointerDown, false) && !agentProcesedOnClick)
        AgentProcesed();
}

void ClickTutorialAgent::PointerClick(Pointer&)
{
    if (agentProcesedOnClick)
        AgentProcesed();
}
