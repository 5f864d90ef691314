/*
 * Shows the exchange of gems for money and passes the player's input to the controller. The view
 * does no sums: a press or a move of the slider goes to the controller, which answers through
 * UpdateView with the numbers to show. That one call also decides which controls can be used, so
 * they agree with the texts.
 */
#include "Common/PanelManager/BaseView.h"
#include "Common/Texts/Texts.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Global/ExchangeUIPanel/IExchangeView.h"

class ExchangeView final : public BaseView, public IExchangeView
{
public:
    void Open() override { Open(0); }
    void Open(int gemOutValue) override
    {
        BaseView::Open();
        // Comes after BaseView::Open, because the controller's OnOpen sets the number of gems to 0
        // and would wipe out a value given earlier. It also fills the texts for the first time.
        controller->UpdateGemOutValue(gemOutValue);
    }
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void UpdateView(const Numbers& numbers) override
    {
        // Without gems the range would be 0 to 0, so it is kept at 1 or more and the slider is
        // locked instead. The maximum is set before the value, so that the value is placed in the
        // new range.
        exchangeSlider->SetMax(static_cast<float>(std::max(1, numbers.currentGemValue)));
        exchangeSlider->SetValue(static_cast<float>(numbers.gemOutValue));
        exchangeSlider->SetInteractable(numbers.currentGemValue > 0);
        // Matches the controller, whose Exchange does nothing for 0 gems.
        exchangeButton->SetInteractable(numbers.gemOutValue > 0);
        // With 80 gems, plus goes dead at 80 and minus at 0, the same limits to which the
        // controller clamps.
        plusButton->SetInteractable(numbers.gemOutValue < numbers.currentGemValue);
        minusButton->SetInteractable(numbers.gemOutValue > 0);

        exchangeGemText->SetText(FormatNumber(numbers.gemOutValue));
        exchangeMoneyText->SetText(FormatNumber(numbers.exchangeMoneyValue));
        currentGemText->SetText(FormatNumber(numbers.currentGemValue));
        currentMoneyText->SetText(FormatNumber(numbers.currentMoneyValue));
        profitGemText->SetText(FormatNumber(numbers.profitGemValue));
        profitMoneyText->SetText(FormatNumber(numbers.profitMoneyValue));
        exchangeValueText->SetText(FormatNumber(numbers.exchangeValue));
        // With no gems chosen, what would be left equals what the player has, so it is hidden.
        profitContainer->SetActive(numbers.gemOutValue > 0);
    }

    void Describe(Fields& fields) override
    {
        fields("exchangeSlider", exchangeSlider)("plusButton", plusButton)("minusButton", minusButton);
        fields("exchangeButton", exchangeButton)("profitContainer", profitContainer);
        fields("exchangeGemText", exchangeGemText)("exchangeMoneyText", exchangeMoneyText);
        fields("currentGemText", currentGemText)("currentMoneyText", currentMoneyText);
        fields("profitGemText", profitGemText)("profitMoneyText", profitMoneyText);
        fields("exchangeValueText", exchangeValueText);
        // These names tie the scene's controls to the methods, so a rename here has to be made in
        // the scene data too.
        fields.Operation("Exchange", &ExchangeView::Exchange);
        fields.Operation("Increase", &ExchangeView::Increase);
        fields.Operation("Decrease", &ExchangeView::Decrease);
        fields.Operation("SetValue", &ExchangeView::SetValueChanged);
        fields.Operation("Close", &ExchangeView::Close);
    }

private:
    void Exchange() { controller->Exchange(); }
    void Increase() { controller->Increase(); }
    void Decrease() { controller->Decrease(); }
    void SetValueChanged(float value)
    {
        // A change of the slider while the window is closed must not alter the controller's
        // choice.
        if (IsActive())
            controller->UpdateGemOutValue(TruncateToInt(value));
    }

    Inject<IExchangeUIController> controller;

    // Set by designers
    Ref<Slider> exchangeSlider;
    Ref<Button> plusButton;
    Ref<Button> minusButton;
    Ref<Button> exchangeButton;
    Ref<SceneObject> profitContainer; // what will be left
    Ref<Text> exchangeGemText;
    Ref<Text> exchangeMoneyText;
    Ref<Text> currentGemText;
    Ref<Text> currentMoneyText;
    Ref<Text> profitGemText;
    Ref<Text> profitMoneyText;
    Ref<Text> exchangeValueText; // money for one gem
};
static const ComponentClass<ExchangeView> componentClass{"ExchangeView"};
