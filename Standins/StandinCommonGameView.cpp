/*
 * Serves as the toolbar view of a mission, with one working function: leading to the global menu.
 * A click on pause and the back button both end in PauseClicked, which asks the canvas manager for
 * the menu view. The remaining setters ignore their arguments, and the getters report empty or
 * closed.
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

// Leads into the menu, and shows nothing else.
class StandinCommonGameView final : public BaseView, public ICommonGameView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Toolbar; }
    void PauseClicked() { canvasManager->OpenGlobalView(GlobalView::Menu); }
    // The flag is ignored, so back leads to the menu in either case, unlike StandinMainUIView,
    // which chooses by it.
    void BackButtonClicked(bool) override { PauseClicked(); }

    // Makes PauseClicked reachable by name. The string has to stay the same as the one used by
    // whatever refers to this operation.
    void Describe(Fields& fields) override { fields.Operation("PauseClicked", &StandinCommonGameView::PauseClicked); }

    void SetSelectorSprites(const std::vector<Sprite*>&) override {}
    int GetSelectorItemsCount() const override { return 0; }
    void SetDefaultMarkDistanceText(std::string_view) override {}
    void SetDefaultMarkPosition(const Vector3&) override {}
    void ClearDefaultMark() override {}
    void CreateInGameMessage(std::string_view, MessageType, Sprite*) override {}
    void ShowLevelUpButton(bool) override {}
    void ToggleFreeGemsButton(bool) override {}
    void TogglePoliceBribeButton(bool) override {}
    void ActivateTip(std::string_view) override {}
    // Hands out a reference, so the list must be a member and not a temporary. Nothing here adds
    // to it, and it stays empty.
    const std::vector<BaseTip*>& GetTips() const override { return tips; }
    void EmitUIBlood() override {}
    void ShowQuestTimer(bool) override {}
    void SetQuestTimer(float) override {}
    void RewardVisualize(Sprite*, LayoutRect&, bool) override {}
    void SetTargetMark(TargetMarkObject&) override {}
    void SetShopButtonAnimationState(bool) override {}
    void ToggleQuestZoneWarning(bool) override {}
    void SetQuestZoneTimer(float) override {}
    // The same index 0 for every input type. That does no harm here, because
    // ChangeAbilityButtonSprite and ToggleAbilityButton ignore the index they are given.
    int GetAbilityButtonIndex(InputType) const override { return 0; }
    void ChangeAbilityButtonSprite(int, Sprite*) override {}
    void ToggleAbilityButton(int, bool) override {}
    void OpenShopOnEquippedWeapon() override {}
    void OpenBrawlScorePanel(bool, int) override {}
    void SetBrawlSliderValue(float) override {}
    void ChangeBrawlScore(int, int, int) override {}
    void ShowBrawlMessage(std::string_view) override {}
    void SetDiscountItems(int) override {}
    void SetBossHealthSlider(bool, float, float) override {}
    void OpenOffer(const OfferToPlayer&) override {}
    void CloseOffer() override {}
    void OpenPhonePanel(Sprite*, std::string_view) override {}
    void ClosePhonePanel() override {}
    bool IsPhonePanelOpened() const override { return false; }
    void SetAirEffectAlpha(float) override {}
    void SetAirEffectAnimationDelay(float) override {}
    void OpenShopOnCurrentItem(std::string_view) override {}

private:
    Inject<ICanvasManager> canvasManager;

    std::vector<BaseTip*> tips;
};
static const ComponentClass<StandinCommonGameView> componentClass{"CommonGameView"};
