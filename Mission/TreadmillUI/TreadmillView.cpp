#include "Common/PanelManager/BaseView.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Interface/Text.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Mission/TreadmillUI/ITreadmillUIController.h"

#include <fmt/format.h>

// The time and the coins of a run on the treadmill.
class TreadmillView final : public BaseView, public ITreadmillView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void BackButtonClicked(bool) override
    {
        inputManager->RaiseLogicalInputEvent(InputType::MiniGameEnd, true);
        inputManager->RaiseLogicalInputEvent(InputType::MiniGameEnd, false);
    }

    void ShowInfo(int time, int totalCoins, int currentCoins, int multiply) override
    {
        timeText->SetText(fmt::format("{:02}:{:02}", time / 60, time % 60));
        currentCoinsText->SetText(fmt::format("{} <color=#ff0000ff>x{}</color>", currentCoins, multiply));
        totalCoinsText->SetText(std::to_string(totalCoins));
    }

    void ShowAddition(EffectAddition effect) override
    {
        additionText->SetText(currentCoinsText->GetText());
        additionAnimator->SetTrigger(AnimatorHash(::ToText(effect)));
    }

    void Describe(Fields& fields) override
    {
        fields("timeText", timeText)("currentCoinsText", currentCoinsText)("totalCoinsText", totalCoinsText);
        fields("additionText", additionText)("additionAnimator", additionAnimator);
    }

private:
    // Set by designers
    Ref<Text> timeText;
    Ref<Text> currentCoinsText;
    Ref<Text> totalCoinsText;
    Ref<Text> additionText;
    Ref<Animator> additionAnimator; // has a trigger for each effect

    Inject<ITreadmillUIController> controller;
    Inject<IInputManager> inputManager;
};
static const ComponentClass<TreadmillView> componentClass{"TreadmillView"};
