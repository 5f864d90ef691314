#include "Mission/Tutorial/TutorialManager.h"

#include "Common/Database/ContentNames.h"
#include "Common/Database/NamesOfService.h"
#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/KeyControls.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ScenesDatabase.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

static const ComponentClass<TutorialManager> componentClass{"TutorialManager", Singleton};
static const NamesOfService lessonNames("lesson", &TutorialManager::HasCustomScenario);
const NameKind& ContentNames::Lesson = lessonNames;

namespace
{
constexpr double MinIdleTimeInGameTutorial = 15.0; // seconds on one step, after which a player may be stuck
}

void TutorialManager::Describe(Fields& fields)
{
    fields.Entries("scenarios", scenarios).Entries("customScenarios", customScenarios);
}

void TutorialManager::PostResolved()
{
    eventController.SubscribeOnSceneUnload(*loadSceneManager);
    loadSceneManager->AddListener<UnloadSceneEvent>(this, &TutorialManager::OnSceneUnload, EventContextType::Global);
    canvasManager->AddListener<PauseActivateEvent>(this, &TutorialManager::OnMenuOpen, EventContextType::Global);
    canvasManager->AddListener<PauseDeactivateEvent>(this, &TutorialManager::OnMenuClose, EventContextType::Global);
    localizationManager->AddListener<LanguageChangedEvent>(this, &TutorialManager::OnLanguageChange,
                                                           EventContextType::Global);
    isTutorialActive = !preferenceManager->LoadValue(TutorialIsPassedKey, false);
    if (!isTutorialActive)
        return;
    loadSceneManager->AddListener<LoadSceneEvent>(this, &TutorialManager::OnSceneLoad, EventContextType::Global);
    if (std::string mission; loadSceneManager->IsAnyMissionSceneLoaded(mission)) // it was started first
        StartSceneScenario(mission);
}

// Scenes

void TutorialManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.loadMode != SceneLoadMode::Additive)
        StartSceneScenario(parametrs.sceneContainer->sceneName);
}

void TutorialManager::StartSceneScenario(std::string_view sceneName)
{
    const auto scenario = std::ranges::find_if(scenarios, [&](const TutorialScenario& scenario)
                                               { return scenario.scenarioScene == sceneName && !scenario.isPassed; });
    if (scenario != scenarios.end())
        Begin(*scenario);
    isTutorialActive = currentScenario != nullptr;
    if (currentScenario)
        CallLater(0.1f, &TutorialManager::InitNextScenarioStep);
}

void TutorialManager::OnSceneUnload(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneName == "Preview Scene")
        return;
    std::erase_if(agents, [](const auto& entry) { return !entry.second || !entry.second->IsInGlobalContext(); });
    if (isTutorialActive)
        tutorialView->Close();
    const bool isMissionOver = parametrs.sceneContainer->sceneType == SceneType::Mission;
    if (isMissionOver && currentScenario && !currentScenario->isGameTutorial && !IsStepInMenu())
        FinishCurrentScenario(); // nothing could end it any more
}

// Whoever has left the menu, by whichever button, has done with what the lesson wanted there.
void TutorialManager::OnMenuClose(const PauseEventParametrs&)
{
    isMenuOpen = false;
    if (!IsStepInMenu())
        return;
    tutorialView->Close();
    if (!currentScenario->isGameTutorial)
        return FinishCurrentScenario();
    while (IsStepInMenu())
    {
        DropAgent();
        InitNextScenarioStep();
    }
}

// Steps

void TutorialManager::Begin(Scenario& scenario)
{
    DropAgent();
    currentScenario = &scenario;
    currentIndexInScenario = -1;
    lastStepTime = Time::UnscaledNow();
}

const TutorialScenarioElement* TutorialManager::CurrentElement() const
{
    return currentScenario && currentIndexInScenario >= 0 ? &currentScenario->scenarioElements[currentIndexInScenario]
                                                          : nullptr;
}

// What a quest explains in the menu isn't: who leaves it loses the quest.
bool TutorialManager::IsHint() const
{
    return currentScenario && !currentScenario->isGameTutorial && (currentScenario->canSkipped || !IsStepInMenu());
}

bool TutorialManager::IsFinalScenarioElement() const
{
    return !currentScenario || currentIndexInScenario + 1 >= std::ssize(currentScenario->scenarioElements);
}

void TutorialManager::InitNextScenarioStep()
{
    if (!currentScenario)
        return;
    if (IsFinalScenarioElement())
        return FinishCurrentScenario();
    ++currentIndexInScenario;
    agentShow = false;
    lastStepTime = Time::UnscaledNow();

    const TutorialScenarioElement& element = *CurrentElement();
    const auto agent = agents.find(element.uiElementKey);
    if (agent == agents.end() || !agent->second)
        throw std::runtime_error(fmt::format("Not found tutorial agent for key: {}.", element.uiElementKey));
    currentExpectedAgent = agent->second;
    if (element.pauseGame)
        timeScaleManager->Pause(*this);
    else
        timeScaleManager->Resume(*this);
    if (CanAgentBeSeen())
        HandleAgent();
    currentExpectedAgent->ActivateAgent(); // last, since the player may have done it already
}

bool TutorialManager::CanAgentBeSeen() const
{
    return currentExpectedAgent && currentExpectedAgent->IsAgentInFocus() && currentExpectedAgent->IsAgentActive();
}

bool TutorialManager::IsStepInMenu() const
{
    return currentExpectedAgent && currentExpectedAgent->IsInGlobalContext();
}

void TutorialManager::HandleAgent()
{
    const TutorialScenarioElement* element = CurrentElement();
    if (!element)
        return;
    LayoutRect& target = currentExpectedAgent->GetRect();
    tutorialView->Open();
    tutorialView->ToggleDescription(true);
    tutorialView->SetPointerArea(*target.GetCanvas(), target, element->pointerType);
    tutorialView->ToggleSkipTutorialButton(currentScenario->canSkipped);
    const bool isForMouse = KeyControls::AreShown() && !element->mouseDescriptionKey.empty();
    const std::string& description = isForMouse ? element->mouseDescriptionKey : element->descriptionKey;
    tutorialView->SetAreaDescription(localizationManager->Translate(description));
    agentShow = true;
}

void TutorialManager::OnLanguageChange(const LanguageChangedEventParametrs&)
{
    if (IsTutorialSpeaking())
        HandleAgent();
}

void TutorialManager::DropAgent()
{
    if (BaseTutorialAgent* agent = std::exchange(currentExpectedAgent, nullptr).Get())
        agent->DisableAgent();
    agentShow = false;
}

// What elements tell

void TutorialManager::TutorialAgentResolved(BaseTutorialAgent& agent)
{
    Ref<BaseTutorialAgent>& place = agents[agent.GetAgentKey()];
    if (place)
        throw std::runtime_error(fmt::format("Find dublicate tutorial keys on objects: {} and {}.",
                                             place->Object().Name(), agent.Object().Name()));
    place = &agent;
}

void TutorialManager::TutorialAgentFocus(BaseTutorialAgent& agent)
{
    if (isTutorialActive && currentExpectedAgent == &agent && !agentShow)
        HandleAgent();
}

void TutorialManager::TutorialAgentFocusLost(BaseTutorialAgent& agent)
{
    if (!isTutorialActive || currentExpectedAgent != &agent || !agentShow)
        return;
    tutorialView->Close();
    agentShow = false;
}

// The current one, or a later one that the player does first. What a quest ends comes in its time.
int TutorialManager::StepDoneBy(const BaseTutorialAgent& agent) const
{
    if (currentExpectedAgent == &agent)
        return currentIndexInScenario;
    if (const TutorialScenarioElement* element = CurrentElement(); !element || element->waitSidedRelease)
        return -1;
    const auto& elements = currentScenario->scenarioElements;
    for (int i = currentIndexInScenario + 1; i < std::ssize(elements) && !elements[i].waitSidedRelease; ++i)
        if (elements[i].uiElementKey == agent.GetAgentKey())
            return i;
    return -1;
}

void TutorialManager::TutorialAgentProcessed(BaseTutorialAgent& agent)
{
    const int step = StepDoneBy(agent);
    if (step == -1)
        return;
    if (std::exchange(currentIndexInScenario, step) != step)
        DropAgent();
    currentExpectedAgent = nullptr;
    if (CurrentElement()->waitSidedRelease)
    {
        // The player has found it.
        tutorialView->ToggleDescription(false);
        return tutorialView->TogglePointer(false);
    }
    tutorialView->Close();
    InitNextScenarioStep();
}

void TutorialManager::SideRelease()
{
    if (!CurrentElement())
        return;
    const auto& elements = currentScenario->scenarioElements;
    const auto waiting = std::find_if(elements.begin() + currentIndexInScenario, elements.end(),
                                      [](const TutorialScenarioElement& element) { return element.waitSidedRelease; });
    if (waiting == elements.end())
        return;
    Continue(static_cast<int>(waiting - elements.begin()) + 1);
}

void TutorialManager::SideRestart()
{
    if (!currentScenario)
        return;
    const auto& elements = currentScenario->scenarioElements;
    const auto first = std::ranges::find_if(elements, &TutorialScenarioElement::waitSidedRelease);
    const auto last = std::find_if(elements.rbegin(), elements.rend(),
                                   [](const TutorialScenarioElement& element) { return element.waitSidedRelease; });
    const int firstIndex = static_cast<int>(first - elements.begin());
    if (currentIndexInScenario <= firstIndex || currentIndexInScenario >= elements.rend() - last)
        return;
    Continue(firstIndex);
}

void TutorialManager::RestartInMenu()
{
    const auto isInMenu = [this](const TutorialScenarioElement& element)
    {
        const auto agent = agents.find(element.uiElementKey);
        return agent != agents.end() && agent->second && agent->second->IsInGlobalContext();
    };
    if (!currentScenario)
        return;
    const auto& elements = currentScenario->scenarioElements;
    Continue(static_cast<int>(std::ranges::find_if(elements, isInMenu) - elements.begin()));
}

void TutorialManager::Continue(int step)
{
    DropAgent();
    tutorialView->Close();
    currentIndexInScenario = step - 1;
    InitNextScenarioStep();
}

// Ends

void TutorialManager::FinishCurrentScenario()
{
    Scenario& scenario = *currentScenario;
    if (IsFinalScenarioElement())
    {
        scenario.isPassed = true;
        gameWheelOfFortuneTimeManager->ResetWheelTimer();
    }
    DropAgent();
    isTutorialActive = false;
    currentScenario = nullptr;
    currentIndexInScenario = -1;
    eventController.RaiseEvent<TutorialScenarioEndEvent>({});
    timeScaleManager->Resume(*this);
    if (scenario.isPassed && scenario.isGameTutorial)
        EnterCity();
}

void TutorialManager::SkipTutorial()
{
    tutorialView->Close();
    DropAgent();
    const Scenario* scenario = std::exchange(currentScenario, nullptr);
    currentIndexInScenario = -1;
    isTutorialActive = false;
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &TutorialManager::OnSceneLoad, EventContextType::Global);
    timeScaleManager->Resume(*this);
    gameWheelOfFortuneTimeManager->ResetWheelTimer();
    if (scenario && scenario->isGameTutorial)
        EnterCity();
}

void TutorialManager::SkipGameTutorial()
{
    if (!currentScenario || !currentScenario->isGameTutorial)
        return;
    FinishCurrentScenario();
    tutorialView->Close();
    analyticsManager->SendEvent(AnalyticsEventType::TutorialSkipped);
    EnterCity();
}

void TutorialManager::EnterCity()
{
    if (isMenuOpen)
        canvasManager->OpenSceneView();
    gameModeManager->RunGameMode(GameModeType::GlobalGame);
}

bool TutorialManager::HasCustomScenario(std::string_view name) const
{
    return std::ranges::find(customScenarios, name, &CustomScenario::customScenarioType) != customScenarios.end();
}

void TutorialManager::RunCustomScenario(std::string_view scenarioName)
{
    const auto scenario = std::ranges::find(customScenarios, scenarioName, &CustomScenario::customScenarioType);
    if (scenario == customScenarios.end())
        return;
    if (currentScenario)
    {
        tutorialView->Close();
        FinishCurrentScenario();
    }
    if (scenario->isPassed)
        return;
    Begin(*scenario);
    isTutorialActive = true;
    InitNextScenarioStep();
}

// Helps players who got stuck, also where the step cannot be seen. Over the menu and rewards only a step there offers
// to skip.
void TutorialManager::Frame()
{
    if (!isTutorialActive || !currentScenario)
        return;
    const bool offersSkip = !timeScaleManager->IsPause() || CanAgentBeSeen();
    tutorialView->ToggleSkipTutorialButton(currentScenario->canSkipped && offersSkip);
    if (!currentScenario->isGameTutorial)
        return;
    const bool isIdle = Time::UnscaledNow() - lastStepTime > MinIdleTimeInGameTutorial;
    tutorialView->ToggleGameTutorialSkipButton(isIdle && offersSkip);
    if (!isIdle)
        return;
    tutorialView->Open();
    tutorialView->ToggleDescription(CanAgentBeSeen());
    tutorialView->TogglePointer(CanAgentBeSeen());
}
