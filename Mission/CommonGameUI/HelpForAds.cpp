#include "Mission/CommonGameUI/HelpForAds.h"

#include "Common/YesNo/IYesNoView.h"
#include "Engine/Time/Time.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/Tutorial/ITutorialManager.h"
#include "Mission/CommonGameUI/GameTips.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/Police/IPoliceManager.h"

#include <utility>

namespace
{
constexpr double AdsCheckPeriod = 1.0; // seconds
constexpr std::string_view BribePoliceTip = "GameTips/BribePolice";

// Keys of the questions.
constexpr std::string_view BribeForAds = "BribeForAds";
constexpr std::string_view MedKitForAds = "MedKitForAds";
constexpr std::string_view AddStaminaForAds = "AddStaminaForAds";
}

HelpForAds::HelpForAds(GameTips& tips) : tips(tips) {}

void HelpForAds::ShowGemsButton()
{
    isFreeGemBtnActive = IsAdReady();
    view->ToggleFreeGemsButton(isFreeGemBtnActive);
}

bool HelpForAds::IsAdReady() const
{
    return adsManager->IsRewardReady(false) && !tutorialManager->IsTutorialActive();
}

void HelpForAds::ShowButtons()
{
    if (timeScaleManager->IsPause() || Time::UnscaledNow() - lastAdsCheckTime < AdsCheckPeriod)
        return;
    lastAdsCheckTime = Time::UnscaledNow();
    const bool isReady = IsAdReady();
    if (isReady != std::exchange(isFreeGemBtnActive, isReady))
        view->ToggleFreeGemsButton(isReady);

    const bool canBribe = isReady && policeManager->CurrentCriminalStars() > 0;
    if (canBribe == std::exchange(isPoliceBribeBtnActive, canBribe))
        return;
    view->TogglePoliceBribeButton(canBribe);
    if (canBribe)
        tips.Show(BribePoliceTip);
}

void HelpForAds::AskForBribe()
{
    Ask(
        BribeForAds, [this] { gameplayTrackingManager->TrackEvent(TrackingId::AdsBribe, 1); },
        [this] { policeManager->ResetCriminalPoints(); }, nullptr);
}

void HelpForAds::AskForAidKit(std::function<void()> onReward, std::function<void()> onNo)
{
    Ask(MedKitForAds, nullptr, std::move(onReward), std::move(onNo));
}

void HelpForAds::AskForStamina(std::function<void()> onReward)
{
    Ask(AddStaminaForAds, nullptr, std::move(onReward), nullptr);
}

// The game waits for the answer, but not for the ad. When this is gone by then, nothing happens.
void HelpForAds::Ask(std::string_view messageKey, std::function<void()> onWatch, std::function<void()> onReward,
                     std::function<void()> onNo)
{
    timeScaleManager->Pause(*this);
    const Ref<HelpForAds> self(this);
    const auto yes = [self, onWatch = std::move(onWatch), onReward = std::move(onReward)]
    {
        if (!self)
            return;
        self->timeScaleManager->Resume(*self);
        if (!self->adsManager->IsRewardReady(false))
            return;
        if (onWatch)
            onWatch();
        const auto ended = [self, onReward](AdsResult result)
        {
            if (self && result == AdsResult::Finished)
                onReward();
        };
        self->adsManager->RunRewardAds(ended, false);
    };
    const auto no = [self, onNo = std::move(onNo)]
    {
        if (!self)
            return;
        self->timeScaleManager->Resume(*self);
        if (onNo)
            onNo();
    };
    if (messageKey == AddStaminaForAds) // comes up while he runs
        yesNoView->Interrupt(messageKey, yes, no);
    else
        yesNoView->OpenWithStandardConfig(messageKey, yes, no);
}
