/*
 * Takes the answers of the rating panel and drops them: button clicks, comments and events change
 * nothing and are passed to nobody. The reward is zero gems, so a caller that adds it up adds
 * nothing.
 */
#include "Common/PanelManager/BaseUIController.h"
#include "Engine/Objects/ComponentClass.h"
#include "Mission/RateUsMechanic/IRateUsUIController.h"

// Asks nothing.
class StandinRateUsUIController final : public BaseUIController, public IRateUsUIController
{
public:
    void RateUsOnButtonClick() override {}
    void NoThanksOnButtonClick() override {}
    void RememberLaterOnButtonClick() override {}
    void SendComment(std::string_view) override {}
    void SendRateUsEvent(EventRateUs) override {}
    void CloseCommentPanel() override {}
    void QuestComplete(std::string_view) override {}
    int GetGemsReward() const override { return 0; }
};
static const ComponentClass<StandinRateUsUIController> componentClass{"RateUsUIController", Singleton};
