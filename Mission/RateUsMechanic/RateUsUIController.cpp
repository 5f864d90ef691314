#include "Mission/RateUsMechanic/RateUsUIController.h"

#include "Engine/Device/Application.h"
#include "Engine/Device/Device.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Picture/Sprite.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cctype>
#include <fmt/format.h>
#include <utility>

static const ComponentClass<RateUsUIController> componentClass{"RateUsUIController", Singleton};

namespace
{
// Of real time
constexpr double RateUsDefaultShowSeconds = 420.0; // of play, until the player is asked
constexpr double RateUsMinPauseSeconds = 120.0;    // the least, when enough quests were completed
constexpr double RateUsTimerInterval = 5.0;

constexpr const char* NeedShowRateUsKey = "NeedShowRateUs";

std::string EscapeForMail(std::string_view text)
{
    std::string result;
    for (const char c : text)
        result += std::isalnum(static_cast<unsigned char>(c)) ? std::string(1, c)
                                                              : fmt::format("%{:02X}", static_cast<unsigned char>(c));
    return result;
}
}

void RateUsUIController::Describe(Fields& fields)
{
    fields("iconForGems", iconForGems)("questsCompletedInRow", questsCompletedInRow)("gemsForReward", gemsForReward);
    fields("ignoredQuests", ignoredQuests);
}

void RateUsUIController::PostResolved()
{
    needShowRateUs = preferenceManager->LoadValue(NeedShowRateUsKey, true);
    if (rateUsManager->GetRun().lastTime < 0.0)
        RestartTimer();
}

// When

void RateUsUIController::Frame()
{
    if (needShowRateUs)
        slowUpdateProc.ProceedOnFixedUpdate(Time::UnscaledDelta());
}

// Whoever comes back may play for a moment first.
void RateUsUIController::ApplicationFocused(bool focused)
{
    hasFocus = focused;
    hasLock = true;
}

void RateUsUIController::UpdateTimerProcess()
{
    IRateUsManager::Run& run = rateUsManager->GetRun();
    if (tutorialManager->IsTutorialActive())
        RestartTimer();
    else if (loadingUIController->HasLoading())
        run.lastTime = std::min(run.lastTime + RateUsTimerInterval, Time::UnscaledNow()); // is no play
    const bool isGood = IsGoodMoment();
    if (std::exchange(hasLock, !isGood) || !isGood || !IsDue())
        return; // two good moments in a row: the player isn't just between two things
    run.completedQuests = 0;
    run.wasAsked = true;
    rateUsView->Open();
    RestartTimer();
}

bool RateUsUIController::IsGoodMoment() const
{
    return hasFocus && !loadingUIController->HasLoading() && !rateUsView->IsActive() && playerLeisure->HasLeisure() &&
           !gameWheelOfFortuneManager->IsWheelActive() && Device::HasNetwork();
}

bool RateUsUIController::IsDue() const
{
    const IRateUsManager::Run& run = rateUsManager->GetRun();
    const double elapsed = Time::UnscaledNow() - run.lastTime;
    return elapsed >= RateUsDefaultShowSeconds ||
           (run.completedQuests >= questsCompletedInRow && (elapsed >= RateUsMinPauseSeconds || run.wasAsked));
}

void RateUsUIController::RestartTimer()
{
    rateUsManager->GetRun().lastTime = Time::UnscaledNow();
}

void RateUsUIController::QuestComplete(std::string_view questName)
{
    if (needShowRateUs && std::ranges::find(ignoredQuests, questName) == ignoredQuests.end())
        ++rateUsManager->GetRun().completedQuests;
}

// The question

void RateUsUIController::OnOpen()
{
    BaseUIController::OnOpen();
    timeScaleManager->Pause(*this);
    soundManager->SetPause(*this, true);
    analyticsManager->SendEvent(AnalyticsEventType::RateUs, "start");
}

void RateUsUIController::OnClose()
{
    BaseUIController::OnClose();
    timeScaleManager->Resume(*this);
    soundManager->SetPause(*this, false);
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}

void RateUsUIController::RateUsOnButtonClick()
{
    const Application& game = Application::Get();
    Device::OpenLink(game.storeLinkPrefix + game.identifier);
    analyticsManager->SendEvent(AnalyticsEventType::RateUs, fmt::format("{}star", rateUsView->GetRate()));
    Thank();
}

void RateUsUIController::SendRateUsEvent(EventRateUs reason)
{
    static constexpr std::array names{"", "lags", "ads", "bugs", "other"};
    if (reason != EventRateUs::None)
    {
        analyticsManager->SendEvent(AnalyticsEventType::RateUs, names.at(static_cast<size_t>(reason)));
        analyticsManager->SendEvent(AnalyticsEventType::RateUs, fmt::format("{}star", rateUsView->GetRate()));
    }
    Thank();
}

// Once in the player's life.
void RateUsUIController::Thank()
{
    if (!std::exchange(needShowRateUs, false))
        return;
    preferenceManager->SaveValue(NeedShowRateUsKey, false);
    rateUsView->Close();
    storageManager->ChangeItemCount("Currency/Gems", gemsForReward, true);
    gameRewardView->Open({{.icon = iconForGems, .amount = gemsForReward, .isPlural = true}});
}

void RateUsUIController::SendComment(std::string_view comment)
{
    const Application& game = Application::Get();
    Device::OpenLink(fmt::format("mailto:{}?subject={}&body={}", game.feedbackAddress, EscapeForMail(game.name),
                                 EscapeForMail(comment)));
    Decline("close");
}

void RateUsUIController::Decline(std::string_view event)
{
    RestartTimer();
    rateUsView->Close();
    analyticsManager->SendEvent(AnalyticsEventType::RateUs, event);
    if (adsManager->IsInterstitialReady())
        adsManager->ShowInterstitial();
}
