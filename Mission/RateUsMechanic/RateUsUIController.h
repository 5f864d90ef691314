#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/PanelManager/BaseUIController.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Global/TimeManager/ITimeScaleManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/Player/IPlayerLeisure.h"
#include "Mission/RateUsMechanic/IRateUsManager.h"
#include "Mission/RateUsMechanic/IRateUsUIController.h"
#include "Mission/RateUsMechanic/IRateUsView.h"
#include "Mission/RewardUI/IGameRewardView.h"

// Finds a quiet moment after some play or some quests, asks once, and thanks for an answer.
class RateUsUIController final : public BaseUIController,
                                 public IRateUsUIController,
                                 public IPostResolved,
                                 public ITimeScaleChanger,
                                 public ISoundPauseChanger
{
public:
    using PostResolveDependency = Types<IRateUsManager, IPreferenceManager>;

    void PostResolved() override;
    void RateUsOnButtonClick() override;
    void NoThanksOnButtonClick() override { Decline("close"); }
    void RememberLaterOnButtonClick() override { Decline("close"); }
    void SendComment(std::string_view comment) override;
    void SendRateUsEvent(EventRateUs reason) override;
    void CloseCommentPanel() override { Decline("closeonq"); }
    void QuestComplete(std::string_view questName) override;
    int GetGemsReward() const override { return gemsForReward; }

    void OnOpen() override;
    void OnClose() override;
    void Frame() override;
    void ApplicationFocused(bool focused) override;
    void Describe(Fields& fields) override;

private:
    void UpdateTimerProcess();
    bool IsGoodMoment() const;
    bool IsDue() const;
    void RestartTimer();
    void Decline(std::string_view event);
    void Thank();

    // Set by designers
    Sprite* iconForGems = nullptr;
    int questsCompletedInRow = 3;
    int gemsForReward = 100;
    std::vector<std::string> ignoredQuests; // that don't count

    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISoundManager> soundManager;
    Inject<IRateUsView> rateUsView;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IAdsManager> adsManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IStorageManager> storageManager;
    Inject<IGameWheelOfFortuneManager> gameWheelOfFortuneManager;
    Inject<IRateUsManager> rateUsManager;
    Inject<ILoadingUIController> loadingUIController;
    Inject<IPlayerLeisure> playerLeisure;
    Inject<IPreferenceManager> preferenceManager;

    SlowUpdateProc slowUpdateProc{{this, &RateUsUIController::UpdateTimerProcess}, 5.0f, true};
    bool needShowRateUs = false;
    bool hasLock = false; // the last moment was a bad one
    bool hasFocus = true;
};
