#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/WeaponModifications/IWeaponModsView.h"
#include "Common/WeaponModifications/ModViewHelper.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"

// A pop-up with the modifications of a weapon, line by line.
class WeaponModsView final : public BaseView, public IWeaponModsView
{
public:
    using BaseView::Open;
    void Open(std::string_view weaponName) override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }

    void CreateModsField(const ModLevels& installed, const ModLevels& maximum) override;
    void SetSelectionFrame(int line, int row) override;
    void UpdateModsProgress(const ModLevels& installed, const ModLevels& maximum) override;
    void UpdateModsIcons(const std::vector<std::vector<Sprite*>>& icons) override;
    void UpdateLinesStatuses(const std::vector<bool>& available) override;
    void UpdateModDescription(const std::string& name, const std::string& description) override;
    void UpdateUpgradeButton(bool interactable) override { upgradeButton->SetInteractable(interactable); }
    void UpdateBuyLevelButton(bool interactable, int cost) override { buyLevelButton.Show(interactable, cost); }
    void UpdateBuyPointButton(bool interactable, int cost) override { buyPointButton.Show(interactable, cost); }
    void UpdateResetButton(bool interactable, int cost) override { resetModsButton.Show(interactable, cost); }
    void UpdateWeaponProgress(int level, int freePoints, int currentExp, int expForUp) override;

    void Describe(Fields& fields) override;

private:
    struct PricedButton
    {
        Ref<Button> button;
        Ref<Text> cost;

        void Show(bool interactable, int price) const
        {
            button->SetInteractable(interactable);
            cost->SetText(std::to_string(price));
        }
        void Describe(Fields& fields) { fields("button", button)("cost", cost); }
    };

    void ConfirmUpgradePressed() { controller->OnUpgradeButtonPressed(); }
    void ResetModsPressed() { controller->OnBuyResetButtonPressed(); }
    void BuyLevelPressed() { controller->OnBuyLevelButtonPressed(); }
    void BuyPointPressed() { controller->OnBuyPointButtonPressed(); }
    void CellPressed(int line, int row) { controller->ChooseMode(line, row); }

    // Set by designers
    Ref<Button> upgradeButton;
    PricedButton buyLevelButton;
    PricedButton buyPointButton;
    PricedButton resetModsButton;
    std::vector<Ref<LayoutRect>> lineHolders;
    std::vector<Ref<SceneObject>> lineLabels; // say that a line is locked
    Ref<ModViewHelper> modViewHelperPrefab;
    std::vector<Colour> availableColors; // by line; the last one goes on
    Colour unavailableColor;
    Ref<Text> modNameField;
    Ref<Text> modDescriptionField;
    Ref<Slider> levelSlider;
    Ref<Text> levelField;
    Ref<Text> freePointsField;
    Ref<Text> experienceField;

    Inject<IPoolManager> poolManager;
    Inject<IWeaponModsUIController> controller;

    std::vector<std::vector<Ref<ModViewHelper>>> existingHelpers; // by line and row
    Ref<ModViewHelper> selected;
};
static const ComponentClass<WeaponModsView> componentClass{"WeaponModsView", Singleton};

void WeaponModsView::Describe(Fields& fields)
{
    fields("upgradeButton", upgradeButton)("buyLevelButton", buyLevelButton)("buyPointButton", buyPointButton);
    fields("resetModsButton", resetModsButton)("lineHolders", lineHolders)("lineLabels", lineLabels);
    fields("modViewHelperPrefab", modViewHelperPrefab)("availableColors", availableColors);
    fields("unavailableColor", unavailableColor)("modNameField", modNameField);
    fields("modDescriptionField", modDescriptionField)("levelSlider", levelSlider)("levelField", levelField);
    fields("freePointsField", freePointsField)("experienceField", experienceField);
    fields.Operation("ConfirmUpgradePressed", &WeaponModsView::ConfirmUpgradePressed);
    fields.Operation("ResetModsPressed", &WeaponModsView::ResetModsPressed);
    fields.Operation("BuyLevelPressed", &WeaponModsView::BuyLevelPressed);
    fields.Operation("BuyPointPressed", &WeaponModsView::BuyPointPressed);
    fields.Operation("Close", &WeaponModsView::Close);
}

void WeaponModsView::Open(std::string_view weaponName)
{
    for (const Ref<SceneObject>& label : lineLabels)
        label->SetActive(false);
    controller->SetCurrentWeaponName(weaponName);
    Open();
}

void WeaponModsView::CreateModsField(const ModLevels& installed, const ModLevels& maximum)
{
    for (const auto& line : existingHelpers)
        for (const Ref<ModViewHelper>& helper : line)
            poolManager->ReturnToPool(helper.Get());
    existingHelpers.assign(installed.size(), {});
    for (size_t line = 0; line < installed.size(); ++line)
        for (size_t row = 0; row < installed[line].size(); ++row)
        {
            ModViewHelper& helper = poolManager->GetFromPool(*modViewHelperPrefab);
            helper.Object().SetParent(&lineHolders.at(line)->Object());
            helper.Object().SetLocalScale(Vector3::One);
            helper.Init(static_cast<int>(line), static_cast<int>(row), {this, &WeaponModsView::CellPressed},
                        availableColors[std::min(line, availableColors.size() - 1)], unavailableColor);
            existingHelpers[line].push_back(&helper);
        }
    UpdateModsProgress(installed, maximum);
}

void WeaponModsView::SetSelectionFrame(int line, int row)
{
    if (selected)
        selected->SelectionFrameActive(false);
    selected = existingHelpers.at(line).at(row);
    selected->SelectionFrameActive(true);
}

void WeaponModsView::UpdateModsProgress(const ModLevels& installed, const ModLevels& maximum)
{
    for (size_t line = 0; line < installed.size(); ++line)
        for (size_t row = 0; row < installed[line].size(); ++row)
            existingHelpers[line][row]->UpdateProgress(installed[line][row], maximum[line][row]);
}

void WeaponModsView::UpdateModsIcons(const std::vector<std::vector<Sprite*>>& icons)
{
    for (size_t line = 0; line < icons.size(); ++line)
        for (size_t row = 0; row < icons[line].size(); ++row)
            existingHelpers[line][row]->UpdateIcon(icons[line][row]);
}

// Only the next line to open says so.
void WeaponModsView::UpdateLinesStatuses(const std::vector<bool>& available)
{
    for (size_t line = 0; line < available.size(); ++line)
        for (const Ref<ModViewHelper>& helper : existingHelpers[line])
            helper->SetAvailable(available[line]);
    for (size_t line = 0; line < std::min(available.size(), lineLabels.size()); ++line)
    {
        lineLabels[line]->SetActive(!available[line]);
        if (!available[line])
            return;
    }
}

void WeaponModsView::UpdateModDescription(const std::string& name, const std::string& description)
{
    modNameField->SetText(name);
    modDescriptionField->SetText(description);
}

void WeaponModsView::UpdateWeaponProgress(int level, int freePoints, int currentExp, int expForUp)
{
    levelSlider->SetValue(static_cast<float>(level));
    levelField->SetText(std::to_string(level));
    freePointsField->SetText(std::to_string(freePoints));
    experienceField->SetText(expForUp == 0 ? "MAX" : std::to_string(currentExp) + "/" + std::to_string(expForUp));
}
