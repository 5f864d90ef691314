#pragma once

#include "Bindero/Core/Mocks.h"
#include "Global/Tutorial/ITutorialManager.h"

// Has nothing to teach.
class QuietTutorial : public ITutorialManager
{
public:
    void AddListener(int, const Listener&, EventContextType) override {}
    void RemoveListener(int, const Listener&, EventContextType) override {}
    void TutorialAgentResolved(BaseTutorialAgent&) override {}
    void TutorialAgentProcessed(BaseTutorialAgent&) override {}
    void SideRelease() override {}
    void SideRestart() override {}
    void RestartInMenu() override {}
    void TutorialAgentFocus(BaseTutorialAgent&) override {}
    void TutorialAgentFocusLost(BaseTutorialAgent&) override {}
    void SkipTutorial() override {}
    bool IsTutorialShowing() const override { return false; }
    bool IsTutorialSpeaking() const override { return false; }
    bool IsTutorialActive() const override { return false; }
    bool IsHint() const override { return false; }
    void SkipGameTutorial() override {}
    void RunCustomScenario(std::string_view) override {}
    bool IsFinalScenarioElement() const override { return false; }
};
inline const MockClass<ITutorialManager, QuietTutorial> quietTutorial;
