#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Objects/Ref.h"
#include "Global/TimeManager/ITimeScaleManager.h"

#include <functional>
#include <string_view>

class GameTips;
class IAdsManager;
class ICommonGameView;
class IGameplayTrackingManager;
class IPoliceManager;
class ITutorialManager;
class IYesNoView;

// Help in exchange for an ad.
class HelpForAds final : public ITimeScaleChanger
{
public:
    explicit HelpForAds(GameTips& tips);

    // The view opens.
    void ShowGemsButton();

    // Once a frame.
    void ShowButtons();

    void AskForBribe();
    void AskForAidKit(std::function<void()> onReward, std::function<void()> onNo);
    void AskForStamina(std::function<void()> onReward);

private:
    bool IsAdReady() const;
    void Ask(std::string_view messageKey, std::function<void()> onWatch, std::function<void()> onReward,
             std::function<void()> onNo);

    GameTips& tips;

    Inject<IAdsManager> adsManager;
    Inject<ICommonGameView> view;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPoliceManager> policeManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<IYesNoView> yesNoView;

    bool isFreeGemBtnActive = false;
    bool isPoliceBribeBtnActive = true;
    double lastAdsCheckTime = 0.0; // unscaled time
};
