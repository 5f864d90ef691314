/*
 * Supplies the mission with its on-screen controls, a way into the menu and a wheel of fortune
 * that stays idle. The default view turns three scene objects on and off by the way the player
 * moves. The common game view sends both its pause operation and the back button to the canvas
 * manager, which is asked for the menu. Calls for other effects do nothing, and questions about
 * them are answered with false, zero or an empty list.
 */
#include "Common/PanelManager/BaseView.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/DefaultUI/IDefaultUIController.h"

// Knows the controls of a walker and those of a swimmer.
class StandinDefaultView final : public BaseView, public IDefaultView
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Content; }
    void ToggleInteractButton(bool) override {}
    void ToggleAerostatBind(bool) override {}
    void ToggleAerostatUnbind(bool) override {}
    // Works on the same button as ChangeRightControlPanel(), and the later call wins: the switch
    // to swimming hides the button, and a call with true afterwards brings it back while the
    // swimming panel stays.
    void ToggleJumpInWaterButton(bool show) override { jumpButton->SetActive(show); }
    void ToggleParachuteButton(bool) override {}
    void ToggleSelfieStickButton(bool) override {}
    void SetInteractButtonSprite(Sprite*) override {}
    void ToggleCrosshair(bool) override {}
    void ChangeRightControlPanel(RightControllPanelType type) override
    {
        // Every type but Swimming counts as walking, so exactly one of the two panels is switched
        // on by each call. Swimming gives jump off, walking off, swimming on; any other value
        // gives on, on, off.
        const bool isSwimming = type == RightControllPanelType::Swimming;
        jumpButton->SetActive(!isSwimming);
        walkingPanel->SetActive(!isSwimming);
        swimmingPanel->SetActive(isSwimming);
    }
    void SetCrosshairScatter(float) override {}
    void ControllHitMark(bool, float, bool) override {}
    void SetShootButtonState(bool) override {}

    void Describe(Fields& fields) override
    {
        // Here the three references are given out by name. The methods above use them without a
        // check, so each has to be set before those are called.
        fields("jumpButton", jumpButton)("walkingPanel", walkingPanel)("swimmingPanel", swimmingPanel);
    }

private:
    Ref<SceneObject> jumpButton;
    Ref<SceneObject> walkingPanel;
    Ref<SceneObject> swimmingPanel;
};
static const ComponentClass<StandinDefaultView> defaultClass{"StandinDefaultView"};

// Leads into the menu, and shows nothing else.
class StandinCommonGameView final : public BaseView, public ICommonGameView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return nullptr; }
    ViewType GetViewType() const override { return ViewType::Toolbar; }
    // Belongs to no interface, hence no override: it is reached through the operation named in
    // Describe() and through BackButtonClicked(), so both always do the same.
    void PauseClicked() { canvasManager->OpenGlobalView(GlobalView::Menu); }
    void BackButtonClicked(bool) override { PauseClicked(); }

    // The string is the name under which the operation is offered. It does not follow the method
    // when that is renamed, so whatever refers to it by name depends on this text.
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
    // Hands out a reference, so the list has to be a member: a local one would be gone by the time
    // the caller reads it. Nothing fills it, so it stays empty.
    const std::vector<BaseTip*>& GetTips() const override { return tips; }
    void EmitUIBlood() override {}
    void ShowQuestTimer(bool) override {}
    void SetQuestTimer(float) override {}
    void RewardVisualize(Sprite*, LayoutRect&, bool) override {}
    void SetTargetMark(TargetMarkObject&) override {}
    void SetShopButtonAnimationState(bool) override {}
    void ToggleQuestZoneWarning(bool) override {}
    void SetQuestZoneTimer(float) override {}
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
static const ComponentClass<StandinCommonGameView> gameClass{"StandinCommonGameView"};

// Never comes up.
class StandinWheelOfFortune final : public Component, public IGameWheelOfFortuneManager
{
public:
    void PostResolved() override {}
    // No reward is ever ready and IsWheelActive() is false as well, so a caller that asks first
    // finds nothing to collect and nothing to wait for.
    bool IsRewardReady() const override { return false; }
    void GetReward(bool) override {}
    void StopFortuneWheel() override {}
    void StartWheel() override {}
    void CloseWheel() override {}
    bool IsFirstPlayed() const override { return false; }
    bool IsInterstitialShowed() const override { return false; }
    void SetBlockStatus(bool) override {}
    void AddExtraTimeIfNeeded() override {}
    bool IsWheelActive() const override { return false; }
};
static const ComponentClass<StandinWheelOfFortune> wheelClass{"StandinWheelOfFortune", Singleton};
