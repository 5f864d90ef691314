#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/EventController/IEventController.h"

#include <string_view>

class BaseTutorialAgent;

// A scenario came to its end, or was skipped to it.
class TutorialScenarioEndEvent : public BaseEvent
{
};

struct TutorialEventParametrs
{
};

// Leads the player from one element of the interface to the next. Others hold back their prompts while it does.
class ITutorialManager : public virtual IBean, public IEventController<TutorialScenarioEndEvent, TutorialEventParametrs>
{
public:
    // Told by the elements: that they exist, that the player did what was asked, and whether they can be seen.
    virtual void TutorialAgentResolved(BaseTutorialAgent& agent) = 0;
    virtual void TutorialAgentProcessed(BaseTutorialAgent& agent) = 0;

    // Ends the next step that waits for it, and what the player has left out before it.
    virtual void SideRelease() = 0;

    // What ends such steps is over or begins anew. If some of them are still to come, they all begin anew with it.
    virtual void SideRestart() = 0;

    // The player did something else in the menu than was asked: its steps begin anew.
    virtual void RestartInMenu() = 0;

    virtual void TutorialAgentFocus(BaseTutorialAgent& agent) = 0;
    virtual void TutorialAgentFocusLost(BaseTutorialAgent& agent) = 0;

    virtual void SkipTutorial() = 0;

    // Whether a step is on the screen.
    virtual bool IsTutorialShowing() const = 0;

    // Whether the player has its words to read, which end when he has found the element.
    virtual bool IsTutorialSpeaking() const = 0;

    // From the first start until the first tutorial is passed, and while any scenario runs.
    virtual bool IsTutorialActive() const = 0;

    // Whether that is only a hint, beside which the player does what he likes.
    virtual bool IsHint() const = 0;

    virtual void SkipGameTutorial() = 0;
    virtual void RunCustomScenario(std::string_view scenarioName) = 0;
    virtual bool IsFinalScenarioElement() const = 0;
};
