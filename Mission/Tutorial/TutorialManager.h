#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/EventController/EventController.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Tutorial/BaseTutorialAgent.h"
#include "Mission/Tutorial/ITutorialView.h"

#include <map>

// Leads through scenarios step by step: waits until the step's element can be seen, shows it, and goes on when the
// player has used it. The first tutorial begins with its scene and ends in the open city, whether the player went
// through it, skipped it, or closed the game in the middle of it.
class TutorialManager final : public Component,
                              public EventOwner<ITutorialManager>,
                              public IPostResolved,
                              public ITimeScaleChanger
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager>;

    void PostResolved() override;

    void TutorialAgentResolved(BaseTutorialAgent& agent) override;
    void TutorialAgentProcessed(BaseTutorialAgent& agent) override;
    void SideRelease() override;
    void SideRestart() override;
    void RestartInMenu() override;
    void TutorialAgentFocus(BaseTutorialAgent& agent) override;
    void TutorialAgentFocusLost(BaseTutorialAgent& agent) override;
    void SkipTutorial() override;
    bool IsTutorialShowing() const override { return agentShow; }
    bool IsTutorialSpeaking() const override { return agentShow && currentExpectedAgent; }
    bool IsTutorialActive() const override { return isTutorialActive; }
    bool IsHint() const override;
    void SkipGameTutorial() override;
    void RunCustomScenario(std::string_view scenarioName) override;
    bool IsFinalScenarioElement() const override;

    bool HasCustomScenario(std::string_view name) const;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    void OnSceneLoad(const SceneEventParametrs& parametrs);
    void OnSceneUnload(const SceneEventParametrs& parametrs);
    void OnMenuOpen(const PauseEventParametrs&) { isMenuOpen = true; }
    void OnMenuClose(const PauseEventParametrs&);
    void OnLanguageChange(const LanguageChangedEventParametrs&);
    void StartSceneScenario(std::string_view sceneName);

    void Begin(Scenario& scenario);
    void InitNextScenarioStep();
    void Continue(int step);
    void HandleAgent();
    void FinishCurrentScenario();
    void DropAgent();
    void EnterCity();

    const TutorialScenarioElement* CurrentElement() const;
    int StepDoneBy(const BaseTutorialAgent& agent) const; // -1: none
    bool CanAgentBeSeen() const;
    bool IsStepInMenu() const;

    // Set by designers
    std::vector<TutorialScenario> scenarios;
    std::vector<CustomScenario> customScenarios;

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ITutorialView> tutorialView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IGameWheelOfFortuneTimeManager> gameWheelOfFortuneTimeManager;

    std::map<std::string, Ref<BaseTutorialAgent>, std::less<>> agents;

    Scenario* currentScenario = nullptr; // one of the above
    int currentIndexInScenario = -1;
    Ref<BaseTutorialAgent> currentExpectedAgent;
    bool agentShow = false; // the step is on the screen
    bool isTutorialActive = false;
    bool isMenuOpen = false;
    double lastStepTime = 0.0; // unscaled
};
