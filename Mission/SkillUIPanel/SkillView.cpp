/*
 * Shows the skill panel: category tabs, a scrolling row of skill buttons and the details of one
 * skill. Clicks go to the controller, which answers by calling the Update methods, so the panel is
 * redrawn from the controller's data. UpdateSkillList refills the row and then shows its first
 * skill through UpdateSkill, which also serves later choices and purchases. Level and skill points
 * are drawn apart from this, whenever storage reports a change of either.
 */
#include "Common/PanelManager/BaseView.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/ShopPreviewManager/FigureDisplay.h"
#include "Engine/Interface/Button.h"
#include "Engine/Interface/TabGroup.h"
#include "Engine/Interface/Text.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/SkillUIPanel/ISkillView.h"
#include "Mission/SkillUIPanel/SkillInfo.h"
#include "Mission/SkillUIPanel/SkillViewButton.h"
#include "Mission/SkillUIPanel/UpgradableValueProgressBar.h"

#include <algorithm>

// What the player reads about the chosen skill.
struct SkillInfoPanel
{
    Ref<SceneObject> panel;
    Ref<SpriteImage> icon;
    Ref<Text> captionText;
    Ref<Text> descrText;
    Ref<SceneObject> infoPanel; // opens on request
    Ref<Text> infoText;
    Ref<Text> priceText;
    Ref<Button> buyButton;
    Ref<UpgradableValueProgressBar> skillProgressBar;

    void ShowInfo() const { infoPanel->SetActive(!infoPanel->IsActive()); }

    void Describe(Fields& fields)
    {
        fields("panel", panel)("icon", icon)("captionText", captionText)("descrText", descrText);
        fields("infoPanel", infoPanel)("infoText", infoText);
        fields("priceText", priceText)("buyButton", buyButton)("skillProgressBar", skillProgressBar);
    }
};

class SkillView final : public BaseView, public ISkillView
{
public:
    using PostResolveDependency = Types<IStorageManager>;

    void PostResolved() override;
    void Open() override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Content; }

    void UpdateCategoryButtons(ShopCategory category) override;
    void UpdateSkillList(const std::vector<SkillInfo*>& skills) override;
    void UpdateSkill(SkillInfo& item) override;

    // The tab is an index into categories; at() throws for one outside it.
    void OnSkillTypeButtonClick(int tab) { controller->OnSkillCategorySelect(categories.at(tab)); }
    void OnSkillUpgrade();
    void ShowInfo() { infoPanel.ShowInfo(); }

    void Describe(Fields& fields) override;

private:
    void OnSkillButtonClick(std::string_view skillName) { controller->OnSkillSelect(skillName); }
    void OnCountChanged(const StorageEventParametrs& parametrs);
    void ShowPlayerInfo();

    // Set by designers
    Ref<TabGroup> tabs;
    // In tab order, since a click turns an index into a category and UpdateCategoryButtons turns
    // it back.
    std::vector<ShopCategory> categories; // of the tabs
    Ref<SelectingScroll> bottomScroll;
    Ref<SkillViewButton> skillViewButtonPrefab;
    SkillInfoPanel infoPanel;
    Ref<FigureDisplay> figure;
    Ref<Text> levelLabel;
    Ref<Text> spLabel;

    Inject<ISkillUIController> controller;
    Inject<IPoolManager> poolManager;
    Inject<IStorageManager> storageManager;
    Inject<ILocalizationManager> localizationManager;

    // Button i shows skill i of the last list.
    std::vector<Ref<SkillViewButton>> skillButtons;
    // Belongs to the controller; null until the first UpdateSkill.
    SkillInfo* shownSkill = nullptr;
};
static const ComponentClass<SkillView> componentClass{"SkillView", Singleton};

void SkillView::Describe(Fields& fields)
{
    fields("tabs", tabs)("categories", categories)("bottomScroll", bottomScroll);
    fields("skillViewButtonPrefab", skillViewButtonPrefab)("infoPanel", infoPanel)("figure", figure);
    fields("levelLabel", levelLabel)("spLabel", spLabel);
    fields.Operation("OnSkillTypeButtonClick", &SkillView::OnSkillTypeButtonClick);
    fields.Operation("OnSkillUpgrade", &SkillView::OnSkillUpgrade);
    fields.Operation("ShowInfo", &SkillView::ShowInfo);
}

void SkillView::PostResolved()
{
    BaseView::PostResolved();
    storageManager->AddListener<StorageChangeCountEvent>(this, &SkillView::OnCountChanged, EventContextType::Global);
    // The listener hears only of changes, so the present values are drawn once here.
    ShowPlayerInfo();
}

void SkillView::Open()
{
    BaseView::Open();
    // Chosen at each opening, which also makes the controller read the bought levels again.
    controller->OnSkillCategorySelect(ShopCategory::SkillPower);
}

void SkillView::OnCountChanged(const StorageEventParametrs& parametrs)
{
    if (parametrs.itemId == "Currency/Level" || parametrs.itemId == "Currency/SkillPoints")
        ShowPlayerInfo();
}

void SkillView::ShowPlayerInfo()
{
    levelLabel->SetText(std::to_string(storageManager->Lvl()));
    spLabel->SetText(std::to_string(storageManager->SkillPoints()));
}

void SkillView::UpdateCategoryButtons(ShopCategory category)
{
    tabs->Choose(static_cast<int>(std::ranges::find(categories, category) - categories.begin()));
}

void SkillView::UpdateSkillList(const std::vector<SkillInfo*>& skills)
{
    // The scroll drops its items before surplus buttons leave for the pool, so it holds none that
    // may be in use elsewhere.
    bottomScroll->ClearItems();
    // Buttons are reused: going from five skills to three returns two, and from three to six then
    // fetches three.
    while (skillButtons.size() > skills.size())
    {
        poolManager->ReturnToPool(skillButtons.back().Get());
        skillButtons.pop_back();
    }
    while (skillButtons.size() < skills.size())
    {
        SkillViewButton& button = poolManager->GetFromPool(*skillViewButtonPrefab);
        button.Object().SetParent(&bottomScroll->Object());
        // Set after the parent, so the button ends at scale one whatever it had in the pool.
        button.Object().SetLocalScale(Vector3::One);
        skillButtons.push_back(&button);
    }
    std::vector<IScrollSelectable*> items;
    for (size_t i = 0; i < skills.size(); ++i)
    {
        skillButtons[i]->Init(*skills[i], {this, &SkillView::OnSkillButtonClick});
        // The first is marked because its details are shown below.
        skillButtons[i]->Refresh(i == 0);
        items.push_back(skillButtons[i].Get());
    }
    bottomScroll->SetItems(items);
    infoPanel.panel->SetActive(!skills.empty());
    if (!skills.empty())
        UpdateSkill(*skills.front());
}

void SkillView::UpdateSkill(SkillInfo& item)
{
    shownSkill = &item;
    infoPanel.icon->SetSprite(item.iconOn);
    infoPanel.captionText->SetText(localizationManager->Translate(item.captionKey));
    infoPanel.descrText->SetText(localizationManager->Translate(item.descrKey));
    infoPanel.infoText->SetText(infoPanel.descrText->GetText());
    const SkillUpgradeInfo* next = item.NextUpgrade();
    // A null next means that no higher level is left to sell.
    infoPanel.buyButton->Object().SetActive(next);
    if (next)
    {
        infoPanel.priceText->SetText(std::to_string(next->price));
        // A purchase takes its points before it calls this, so the next price is compared with the
        // new balance.
        infoPanel.buyButton->SetInteractable(storageManager->SkillPoints() >= next->price);
    }
    const float current = static_cast<float>(item.currentUpgrade);
    // Sets the highest level bought against the number of levels, which fits levels numbered 1, 2,
    // 3 and so on without gaps. With five levels and two bought, the lit row stands at 2 of 5 and
    // the blinking row at 3 of 5.
    infoPanel.skillProgressBar->SetValue(current, current + 1.0f, 0.0f, static_cast<float>(item.upgradeInfos.size()));

    if (ShopMannequin* mannequin = figure->Figure(); mannequin && item.shopPreviewAnim)
        mannequin->Animate(item.shopPreviewAnim->animation, item.shopPreviewAnim->animationType);
    // Matched by address, as the buttons hold the same SkillInfo objects that the controller
    // passes back. Redrawing the ring here makes a purchase show in the row.
    for (const Ref<SkillViewButton>& button : skillButtons)
        if (button->Info() == &item)
        {
            button->ShowProgress();
            bottomScroll->SetSelectedItem(button.Get());
        }
}

void SkillView::OnSkillUpgrade()
{
    if (shownSkill)
        controller->OnSkillUpgrade(*shownSkill);
}
