#pragma once

#include "Common/PanelManager/BaseView.h"
#include "Engine/Interface/Button.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/BackButton/IBackButtonManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Gambles/WheelOfFortune/UI/IWheelOfFortuneView.h"
#include "Global/Gambles/WheelOfFortune/UI/WheelOfFortuneItemView.h"
#include "Mission/RewardUI/IGameRewardView.h"

// A strip of prizes that runs below a marker, slows down and stops with the prize in the middle.
class GameWheelOfFortuneView final : public BaseView, public IGameWheelOfFortuneView, public IBackButtonListener
{
public:
    void Open() override;
    void Open(int id, bool isConsumable) override;
    void Close() override { BaseView::Close(); }
    void Close(const std::vector<RewardItem>& rewards) override;
    IUIController* GetCurrentController() const override { return controller; }
    ViewType GetViewType() const override { return ViewType::PopUp; }
    void BackButtonClicked(bool) override {} // the prize must not be lost by a slip

    void RunWheel() override;
    void SetItems(const std::vector<WheelItemData>& items) override;
    int GetItemsSize() const override { return static_cast<int>(wheelItemViews.size()); }

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    enum class WheelState
    {
        Prepared,
        Running,
        Breaked,
        Stopped
    };

    void StartWheel() { controller->StartWheel(); }
    void StopWheel();
    void ClaimReward() { controller->GetReward(false); }
    void DoubleReward() { controller->GetReward(true); }
    void CloseButtonClick() { Close(); }
    void CheckAds();
    void ShowOfflineForm(bool show);
    void SetState(WheelState newState);
    void SetButtons(bool start, bool stop, bool claim);
    void SlowDown(float delta);
    void BlinkNoInternetLabel(float delta);
    void PlaceCells();
    float Pitch() const;
    float Length() const { return Pitch() * static_cast<float>(wheelItemViews.size()); }

    // Set by designers
    Ref<SceneObject> startWheelButton;
    Ref<SceneObject> stopWheelButton;
    Ref<SceneObject> claimRewardButton;
    Ref<Button> doubleRewardButton;
    Ref<SceneObject> backButton; // before the wheel is stopped
    Ref<Text> noInternetLabel;   // an advertisement cannot be had
    Ref<SceneObject> offlineSpinButton;
    Ref<SceneObject> offlineRetryButton;
    Ref<SceneObject> doubleRewardConsumable;    // on the button: twice as much
    Ref<SceneObject> doubleRewardNonConsumable; // on the button: another thing besides
    Ref<SceneObject> onlyOneGamePanel;          // may be none; hidden when the wheel opens
    std::vector<Ref<WheelOfFortuneItemView>> wheelItemViews;
    float maximumSpeed = 1600.0f; // units a second
    float wheelSpeed = 60.0f;     // while it waits
    float spacing = 10.0f;

    Inject<IGameWheelOfFortuneUiController> controller;
    Inject<IGameRewardView> rewardView;
    Inject<IAdsManager> adsManager;
    Inject<IGameWheelOfFortuneManager> wheelOfFortuneManager;

    WheelState currentState = WheelState::Prepared;
    int currentId = 0;                 // the cell of the prize
    float travelled = 0.0f;            // by the strip
    float speed = 0.0f;                // units a second
    float newSpeed = 0.0f;             // at the end of this stage of slowing down
    int circles = 0;                   // stages that follow
    float noInternetLabelAlpha = 0.0f; // seconds that it still blinks
    float viewStopTimer = 0.0f;        // seconds until the player may stop it
};
