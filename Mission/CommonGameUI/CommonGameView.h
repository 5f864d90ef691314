#pragma once

#include "Common/Input/InputButton.h"
#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"
#include "Engine/Interface/WidgetEvent.h"
#include "Engine/Objects/Claims.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/CanvasManager/ICanvasManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/Localization/ILocalizationManager.h"
#include "Global/MainUIPanel/CounterDisplay.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/CommonGameUI/BaseTip.h"
#include "Mission/CommonGameUI/Displays/BloodEmitter.h"
#include "Mission/CommonGameUI/Displays/UIAirEffect.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CommonGameUI/MessageFeed.h"
#include "Mission/CommonGameUI/RewardFlights.h"
#include "Mission/CommonGameUI/WeaponStrip.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/PlayerPhone/IPlayerPhoneManager.h"
#include "Mission/SkillUIPanel/ISkillView.h"
#include "Mission/TargetMark/TargetMarkObject.h"
#include "Mission/WeaponSelector/IWeaponSelectorView.h"

// What stays on the screen during a mission: it shows what its controller says, and leads to the menus.
class CommonGameView final : public BaseView, public ICommonGameView, public IBackButtonListener
{
public:
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::Toolbar; }
    void BackButtonClicked(bool isSceneContext) override;
    void Hide(Tracked& hider) override;
    void Unhide(Tracked& hider) override;
    bool IsHiddenByOther(const Tracked& hider) const override { return !hiders.AreNoneBut(&hider); }

    void SetSelectorSprites(const std::vector<Sprite*>& sprites) override { weaponStrip.SetSprites(sprites); }
    int GetSelectorItemsCount() const override { return weaponStrip.ItemCount(); }

    void SetDefaultMarkDistanceText(std::string_view text) override;
    void SetDefaultMarkPosition(const Vector3& target) override;
    void ClearDefaultMark() override { defaultMark.markObject->Object().SetActive(false); }
    void SetTargetMark(TargetMarkObject& mark) override;

    void CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon) override;
    void RewardVisualize(Sprite* sprite, LayoutRect& from, bool isWeaponReward) override;

    void ShowLevelUpButton(bool show) override { levelUpButton->SetActive(show); }
    void ToggleFreeGemsButton(bool show) override { freeGemsButton->SetActive(show); }
    void TogglePoliceBribeButton(bool show) override { bribeButton->SetActive(show); }
    void SetShopButtonAnimationState(bool state) override;
    void SetDiscountItems(int count) override { shopDiscount->Setup(count); }

    void ActivateTip(std::string_view type) override;
    const std::vector<BaseTip*>& GetTips() const override { return tips; }

    void EmitUIBlood() override { bloodEmitter->Emit(); }
    void SetAirEffectAlpha(float alpha) override { uiAirEffect->SetAlpha(alpha); }
    void SetAirEffectAnimationDelay(float delay) override { uiAirEffect->SetNextFrameDelay(delay); }

    void ShowQuestTimer(bool show) override { questTimer.parent->SetActive(show); }
    void SetQuestTimer(float seconds) override;
    void ShowQuestTask(std::string_view text) override;
    bool HasQuestTask() const override { return questTask->Object().Parent()->IsActive(); }
    void ToggleQuestZoneWarning(bool show) override { questZone.warning->SetActive(show); }
    void SetQuestZoneTimer(float time) override;

    int GetAbilityButtonIndex(InputType input) const override;
    void ChangeAbilityButtonSprite(int index, Sprite* sprite) override;
    void ToggleAbilityButton(int index, bool show) override;

    void OpenBrawlScorePanel(bool open, int timeToAggressive) override;
    void SetBrawlSliderValue(float value) override { brawlUiPanel.scoreSlider->SetValue(value); }
    void ChangeBrawlScore(int score, int timeToAggressive, int currentRecord) override;
    void ShowBrawlMessage(std::string_view message) override;
    void SetBossHealthSlider(bool show, float value, float maxValue) override;

    void OpenOffer(const OfferToPlayer& offer) override;
    void CloseOffer() override { offerPanel.panel->SetActive(false); }

    void OpenPhonePanel(Sprite* icon, std::string_view name) override;
    void ClosePhonePanel() override { phonePanel.panel->SetActive(false); }
    bool IsPhonePanelOpened() const override { return phonePanel.panel->IsActive(); }

    void OpenShopOnEquippedWeapon() override;
    void OpenShopOnCurrentItem(std::string_view itemName) override;

    void PostResolved() override;
    void Close() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    struct DefaultMark
    {
        Ref<TargetMarkObject> markObject;
        Ref<Text> markDistanceText; // may be none

        void Describe(Fields& fields);
    };

    struct AbilityButton
    {
        Ref<SceneObject> button;
        Ref<InputButton> inputButton;
        Ref<SpriteImage> buttonImage;

        void Describe(Fields& fields);
    };

    struct Timer
    {
        Ref<SceneObject> parent;
        Ref<Text> label;
        int lastSeconds = -1; // those written

        void Describe(Fields& fields) { fields("parent", parent)("label", label); }
    };

    struct QuestZone
    {
        Ref<SceneObject> warning;
        Ref<Text> timer;
        int lastSeconds = -1;

        void Describe(Fields& fields) { fields("warning", warning)("timer", timer); }
    };

    struct BrawlUIPanel
    {
        Ref<SceneObject> panel;
        Ref<Slider> scoreSlider;
        Ref<Text> scoreText;
        Ref<Text> titleText;
        Ref<Text> recordText;

        void Describe(Fields& fields);
    };

    struct ItemButtons
    {
        Ref<Text> healCountText; // may be none
        Ref<SceneObject> repairButton;
        Ref<SceneObject> armorButton;
        Ref<SceneObject> healButton;

        void Describe(Fields& fields);
    };

    // Something with a picture and words: an offer, a caller.
    struct Notice
    {
        Ref<SceneObject> panel;
        Ref<SpriteImage> icon;
        Ref<Text> text;

        void Describe(Fields& fields) { fields("panel", panel)("icon", icon)("text", text); }
    };

    // What the layout's buttons do.
    void OnPause() { canvasManager->OpenGlobalView(GlobalView::Menu); }
    void OnLevelUp();
    void FreeGemsClick();
    void BribeClick() { controller->OpenBribeDialog(); }
    void MapClick() { canvasManager->OpenGlobalView(GlobalView::Map); }
    void GoToShop();
    void AcceptOfferButton() { controller->AcceptOffer(); }
    void PickupPhone() { playerPhoneManager->PickupPhone(); }
    void CancelPhone() { playerPhoneManager->CancelIncomingCall(); }
    void WeaponSelectorPointerDown(Pointer& pointer) { weaponStrip.Press(pointer, *controller); }
    void WeaponSelectorPointerUp(Pointer& pointer);

    // Others in the layout say what is of use now.
    void SetHealCount(const std::string& count);
    void SetRepairVisible(bool visible) { itemButtons.repairButton->SetActive(visible); }
    void SetArmorVisible(bool visible) { itemButtons.armorButton->SetActive(visible); }
    void SetHealVisible(bool visible) { itemButtons.healButton->SetActive(visible); }

    // Set by designers
    WeaponStrip weaponStrip;
    WidgetEvent<> onWheelOpened; // of weapons; a tap in the midst of a blow doesn't open it
    MessageFeed messageFeed;
    RewardFlights rewardFlights;
    DefaultMark defaultMark;
    Ref<SceneObject> targetMarkPlace;
    std::vector<Ref<BaseTip>> tipObjects;
    std::vector<AbilityButton> abilityButtons;
    ItemButtons itemButtons;
    Ref<SceneObject> levelUpButton;
    Ref<SceneObject> freeGemsButton;
    Ref<SceneObject> bribeButton;
    Ref<Animator> shopButtonAnimator;
    Ref<CounterDisplay> shopDiscount;
    Ref<BloodEmitter> bloodEmitter;
    Ref<UIAirEffect> uiAirEffect;
    Timer questTimer;
    Ref<Text> questTask;
    QuestZone questZone;
    BrawlUIPanel brawlUiPanel;
    Ref<Slider> bossHealthSlider;
    Ref<SceneObject> notices; // holds those below
    Notice offerPanel;
    Notice phonePanel;
    Sprite* defaultCallerIcon = nullptr;

    Inject<ICommonGameUIController> controller;
    Inject<ICanvasManager> canvasManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IWeaponSelectorView> weaponSelectorView;
    Inject<IPoolManager> poolManager;
    Inject<ISkillView> skillShopView;
    Inject<ISoundManager> soundManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPlayerPhoneManager> playerPhoneManager;
    Inject<IGameModeManager> gameModeManager;

    std::vector<BaseTip*> tips;
    const int needsAttentionHash = AnimatorHash("NeedAtention");
    Claims hiders;
};
