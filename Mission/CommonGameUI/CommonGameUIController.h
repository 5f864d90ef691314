#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Global/Achievements/IAchievementManager.h"
#include "Global/Shop/IShopUIController.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Ability/IAbilityManager.h"
#include "Mission/BrawlScore/IBrawlScoreManager.h"
#include "Mission/CommonGameUI/AirEffect.h"
#include "Mission/CommonGameUI/GameTips.h"
#include "Mission/CommonGameUI/HelpForAds.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/CommonGameUI/TargetMarks.h"
#include "Mission/DefaultUI/IDefaultUIController.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/ExpManager/IExpManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <vector>

// Through it all services reach what is on the screen during a mission.
class CommonGameUIController final : public BaseUIController, public ICommonGameUIController, public IPostResolved
{
public:
    using PostResolveDependency = Types<ICommonGameView>;

    void RepaintScrollableSelector() override;
    void ScrollableSelectorSwitch(bool toRight) override;
    bool CanOpenWeaponSelectors() const override;

    void SetMarkPosition(const Vector3& target, int distance) override;
    void ClearMark() override { view->ClearDefaultMark(); }
    void AddTargetMark(TargetMarkContainer& container) override { marks.Add(container); }
    void RemoveTargetMark(TargetMarkContainer& container) override { marks.Remove(container); }

    void CreateInGameMessage(std::string_view message, MessageType type, Sprite* icon) override;
    void EmitUIBlood() override { view->EmitUIBlood(); }
    void SetQuestZoneTimer(float time) override;
    void ToggleAbilityButtons(InputType input, bool state) override;
    void ChangeAbilityButtonSprite(InputType input, Sprite* sprite) override;
    void SetShootButtonState(bool state) override { defaultView->SetShootButtonState(state); }
    void SetBossHealthSlider(bool state, float value, float maxValue) override;
    void RefreshAirEffect(float playerVelocity) override { airEffect.Refresh(playerVelocity); }

    void OpenShopOnEquippedWeapon() override;
    void OpenShopOnBuyItem(std::string_view itemName) override;

    void ChangeBrawlScore(int score) override;
    void EnableBrawlPanel(bool enable) override;
    void ShowBrawlMessage(std::string_view message) override { view->ShowBrawlMessage(message); }

    void OpenView() override { view->Unhide(*this); }
    void CloseView() override { view->Hide(*this); }

    void OpenBribeDialog() override { helpForAds.AskForBribe(); }
    void OpenAidKitDialog(std::function<void()> onReward, std::function<void()> onNo) override
    {
        helpForAds.AskForAidKit(std::move(onReward), std::move(onNo));
    }
    void OpenStaminaDialog(std::function<void()> onReward) override { helpForAds.AskForStamina(std::move(onReward)); }
    bool DoOfferToPlayer(const OfferToPlayer& offer) override;
    void AcceptOffer() override;
    void CloseOffer() override;
    bool HasOffer() const override { return offer.isOpened; }
    bool IsSpeaking() const override { return offer.isOpened || view->IsPhonePanelOpened() || view->HasQuestTask(); }

    void PostResolved() override;
    void OnOpen() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    // Set by designers
    struct Settings
    {
        std::string type;                      // the item that the shop is worth a visit for...
        int amount = 5000;                     // ...when the player has this much of it
        float animationTime = 10.0f;           // seconds that the shop's button calls then
        float hpPercentForShowHealTip = 50.0f; // or less
    };

    struct Offer
    {
        std::function<void()> acceptAction;
        float secondsLeft = 0.0f;
        bool isOpened = false;
        std::string descriptionKey;
    };

    void OnLevelUp(const PlayerEventParametrs&);
    void OnWeaponChange(const InventoryEventParametrs& parametrs);
    void OnAmmoChange(const InventoryEventParametrs& parametrs);
    void OnStorageChange(const StorageEventParametrs& parametrs);
    void OnAchievement(const AchievementEventParametrs& parametrs);

    bool NeedsAmmo() const;
    void ShowQuestTimer();
    void ShowShopButton();
    void ShowHealTip();
    void ShowLevelUpButton();

    void ProcessOffer();

    Settings settings;

    Inject<ICommonGameView> view;
    Inject<IDefaultView> defaultView;
    Inject<IInventoryManager> inventoryManager;
    Inject<IExpManager> expManager;
    Inject<IStorageManager> storageManager;
    Inject<IQuestManager> questManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<IAbilityManager> abilityManager;
    Inject<IPlayerManager> playerManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IShopUIController> shopUIController;
    Inject<IBrawlScoreManager> brawlScoreManager;

    GameTips tips;
    HelpForAds helpForAds{tips};
    TargetMarks marks;
    AirEffect airEffect;

    std::vector<Sprite*> selectorSprites;

    bool isEnoughCurrency = false;
    float timeFromStartAnimation = 0.0f;
    bool isFirstCriticalPercent = false; // the tip about healing still waits
    bool showsHealTip = false;
    double lastLvlUpShownTime = -1.0;

    Offer offer;
};
