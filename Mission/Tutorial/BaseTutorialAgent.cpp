#include "Mission/Tutorial/BaseTutorialAgent.h"

#include "Engine/Animation/AnimatorController.h"

void BaseTutorialAgent::Describe(Fields& fields)
{
    fields("isInGlobalContext", isInGlobalContext)("agentKey", agentKey);
    fields("additionalAnimatorController", additionalAnimatorController);
    fields.Operation("AgentProcesed", &BaseTutorialAgent::AgentProcesed);
}

void BaseTutorialAgent::PostResolved()
{
    tutorialManager->TutorialAgentResolved(*this);
}

void BaseTutorialAgent::OnFocus()
{
    inFocus = true;
    if (isActive && IsAgentActive())
        tutorialManager->TutorialAgentFocus(*this);
}

void BaseTutorialAgent::OnFocusLost()
{
    inFocus = false;
    if (isActive)
        tutorialManager->TutorialAgentFocusLost(*this);
}

void BaseTutorialAgent::SwitchedOn()
{
    if (isActive && inFocus && IsAgentActive())
        tutorialManager->TutorialAgentFocus(*this);
}

void BaseTutorialAgent::SwitchedOff()
{
    if (isActive)
        tutorialManager->TutorialAgentFocusLost(*this);
}

void BaseTutorialAgent::ActivateAgent()
{
    isActive = true;
    if (!additionalAnimatorController || curAnimator)
        return;
    curAnimator = &Object().Add<Animator>();
    curAnimator->SetController(additionalAnimatorController);
}

void BaseTutorialAgent::DisableAgent()
{
    isActive = false;
    if (curAnimator)
        Object().Remove(*curAnimator);
}

void BaseTutorialAgent::AgentProcesed()
{
    if (isActive)
        DisableAgent(); // first, since the next step may be the same element's
    tutorialManager->TutorialAgentProcessed(*this);
}
