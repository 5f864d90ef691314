#include "Engine/Time/Time.h"
#include "Mission/CommonGameUI/CommonGameUIController.h"

#include <utility>

// Help in exchange for an ad, and what others offer to the player for some seconds.

namespace
{
constexpr double AdsCheckPeriod = 1.0; // seconds
constexpr std::string_view BribePoliceTip = "GameTips/BribePolice";

// Keys of the questions.
constexpr std::string_view BribeForAds = "BribeForAds";
constexpr std::string_view MedKitForAds = "MedKitForAds";
constexpr std::string_view AddStaminaForAds = "AddStaminaForAds";
}

bool CommonGameUIController::IsAdReady() const
{
    return adsManager->IsRewardReady(false) && !tutorialManager->IsTutorialActive();
}

void CommonGameUIController::ShowAdButtons()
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
        ShowTip(BribePoliceTip);
}

void CommonGameUIController::OpenBribeDialog()
{
    AskForAd(
        BribeForAds, [this] { gameplayTrackingManager->TrackEvent(TrackingId::AdsBribe, 1); },
        [this] { policeManager->ResetCriminalPoints(); }, nullptr);
}

void CommonGameUIController::OpenAidKitDialog(std::function<void()> onReward, std::function<void()> onNo)
{
    AskForAd(MedKitForAds, nullptr, std::move(onReward), std::move(onNo));
}

void CommonGameUIController::OpenStaminaDialog(std::function<void()> onReward)
{
    AskForAd(AddStaminaForAds, nullptr, std::move(onReward), nullptr);
}

// The game waits for the answer, but not for the ad. When this is gone by then, nothing happens.
void CommonGameUIController::AskForAd(std::string_view messageKey, std::function<void()> onWatch,
                                      std::function<void()> onReward, std::function<void()> onNo)
{
    timeScaleManager->Pause(*this);
    const Ref<CommonGameUIController> self(this);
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
    yesNoView->OpenWithStandardConfig(messageKey, yes, no);
}

bool CommonGameUIController::DoOfferToPlayer(const OfferToPlayer& newOffer)
{
    if (offer.isOpened)
        return false;
    offer = {newOffer.action, newOffer.offerTime, true};
    view->OpenOffer(newOffer);
    return true;
}

void CommonGameUIController::ProcessOffer()
{
    if (offer.secondsLeft <= 0.0f)
        return;
    offer.secondsLeft -= Time::Delta();
    if (offer.secondsLeft <= 0.0f)
        CloseOffer();
}

// What it leads to may offer something else.
void CommonGameUIController::AcceptOffer()
{
    const std::function<void()> action = std::move(offer.acceptAction);
    CloseOffer();
    if (action)
        action();
}

void CommonGameUIController::CloseOffer()
{
    offer = {};
    view->CloseOffer();
}
