#include "Engine/Objects/ComponentClass.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/CommonGameUI/InterludeUIController.h"
#include "Mission/Races/IRaceResultsUIController.h"

#include <utility>

// Keeps the game waiting until the player has seen who won.
class RaceResultsUIController final : public InterludeUIController, public IRaceResultsUIController
{
public:
    void ShowResults(std::string_view text, std::function<void()> newContinueAction) override
    {
        continueAction = std::move(newContinueAction);
        raceResultsView->Open();
        SetText(text);
    }

    void SetText(std::string_view text) override { raceResultsView->ShowResults(text); }

    void OnContinueClick() override
    {
        const auto action = std::exchange(continueAction, nullptr);
        raceResultsView->Close();
        if (action)
            action();
        gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
    }

private:
    Inject<IRaceResultsView> raceResultsView;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;

    std::function<void()> continueAction;
};
static const ComponentClass<RaceResultsUIController> componentClass{"RaceResultsUIController", Singleton};
