#include "Engine/Interface/Text.h"
#include "Mission/CommonGameUI/InterludeView.h"
#include "Mission/Races/IRaceResultsUIController.h"

// Who came in which place.
class RaceResultsView final : public InterludeView, public IRaceResultsView
{
public:
    IUIController* GetCurrentController() const override { return raceResultsUiController; }

    void ShowResults(std::string_view text) override { resultsText->SetText(std::string(text)); }

    void Describe(Fields& fields) override
    {
        fields("resultsText", resultsText);
        fields.Operation("Continue", &RaceResultsView::Continue);
    }

private:
    void Continue() { raceResultsUiController->OnContinueClick(); }

    Ref<Text> resultsText; // set by designers

    Inject<IRaceResultsUIController> raceResultsUiController;
};
static const ComponentClass<RaceResultsView> componentClass{"RaceResultsView"};
