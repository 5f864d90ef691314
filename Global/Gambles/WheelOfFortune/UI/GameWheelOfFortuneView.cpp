#include "Global/Gambles/WheelOfFortune/UI/GameWheelOfFortuneView.h"

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<WheelOfFortuneItemView> wheelItemClass{"WheelOfFortuneItemView"};
static const ComponentClass<GameWheelOfFortuneView> componentClass{"GameWheelOfFortuneView"};

namespace
{
constexpr float TimeoutAfterPrepare = 2.0f; // seconds that it runs at least
constexpr float BreakMultiplier = 250.0f;   // units a second squared
constexpr int RevNumbers = 2;               // stages of slowing down after the first
}

void GameWheelOfFortuneView::Describe(Fields& fields)
{
    fields("StartWheelButton", startWheelButton)("StopWheelButton", stopWheelButton);
    fields("ClaimRewardButton", claimRewardButton)("DoubleRewardButton", doubleRewardButton);
    fields("BackButton", backButton)("noInternetLabel", noInternetLabel)("WheelItemViews", wheelItemViews);
    fields("offlineSpinButton", offlineSpinButton)("offlineRetryButton", offlineRetryButton);
    fields("DoubleRewardConsumable", doubleRewardConsumable)("DoubleRewardNonConsumable", doubleRewardNonConsumable);
    fields("OnlyOneGamePanel", onlyOneGamePanel);
    fields("MaximumSpeed", maximumSpeed)("WheelSpeed", wheelSpeed)("spacing", spacing);
    fields.Operation("StartWheel", &GameWheelOfFortuneView::StartWheel);
    fields.Operation("StopWheel", &GameWheelOfFortuneView::StopWheel);
    fields.Operation("ClaimReward", &GameWheelOfFortuneView::ClaimReward);
    fields.Operation("DoubleReward", &GameWheelOfFortuneView::DoubleReward);
    fields.Operation("CheckAdsButton", &GameWheelOfFortuneView::CheckAds);
    fields.Operation("Close", &GameWheelOfFortuneView::CloseButtonClick);
}

void GameWheelOfFortuneView::SetItems(const std::vector<WheelItemData>& items)
{
    for (size_t i = 0; i < std::min(items.size(), wheelItemViews.size()); ++i)
        wheelItemViews[i]->SetItem(items[i].icon, items[i].count);
}

void GameWheelOfFortuneView::Open(int id, bool isConsumable)
{
    currentId = id;
    doubleRewardConsumable->SetActive(isConsumable);
    doubleRewardNonConsumable->SetActive(!isConsumable);
    Open();
}

void GameWheelOfFortuneView::Open()
{
    SetState(WheelState::Prepared);
    speed = wheelSpeed;
    SetButtons(false, false, false);
    if (onlyOneGamePanel)
        onlyOneGamePanel->SetActive(false);
    CheckAds();
    BaseView::Open();
}

void GameWheelOfFortuneView::Close(const std::vector<RewardItem>& rewards)
{
    Close();
    rewardView->Open(rewards);
}

// The first wheel is free. Without a connection the player may spin all the same.
void GameWheelOfFortuneView::CheckAds()
{
    const bool isOffline = wheelOfFortuneManager->IsFirstPlayed() && !wheelOfFortuneManager->IsInterstitialShowed() &&
                           adsManager->GetInterstitialState() != InterstitialState::PaidAdsReady;
    startWheelButton->SetActive(!isOffline);
    ShowOfflineForm(isOffline);
    noInternetLabelAlpha = 1.0f;
}

void GameWheelOfFortuneView::ShowOfflineForm(bool show)
{
    noInternetLabel->Object().SetActive(show);
    offlineSpinButton->SetActive(show);
    offlineRetryButton->SetActive(show);
}

void GameWheelOfFortuneView::SetState(WheelState newState)
{
    currentState = newState;
    backButton->SetActive(newState == WheelState::Prepared || newState == WheelState::Running);
}

void GameWheelOfFortuneView::SetButtons(bool start, bool stop, bool claim)
{
    startWheelButton->SetActive(start);
    stopWheelButton->SetActive(stop);
    claimRewardButton->SetActive(claim);
    doubleRewardButton->Object().SetActive(claim);
}

void GameWheelOfFortuneView::RunWheel()
{
    if (currentState != WheelState::Prepared)
        return;
    viewStopTimer = TimeoutAfterPrepare;
    speed = maximumSpeed;
    SetButtons(false, false, false);
    ShowOfflineForm(false);
    SetState(WheelState::Running);
}

void GameWheelOfFortuneView::StopWheel()
{
    if (currentState != WheelState::Running)
        return;
    circles = RevNumbers;
    newSpeed = speed * 0.9f;
    SetButtons(false, false, false);
    SetState(WheelState::Breaked);
    wheelOfFortuneManager->StopFortuneWheel();
}

void GameWheelOfFortuneView::Frame()
{
    const float delta = Time::UnscaledDelta();
    if (currentState == WheelState::Running && viewStopTimer > 0.0f)
    {
        viewStopTimer -= delta;
        SetButtons(false, viewStopTimer <= 0.0f, false);
    }
    else if (currentState == WheelState::Breaked)
        SlowDown(delta);
    if (currentState == WheelState::Stopped)
        doubleRewardButton->SetInteractable(controller->IsRewardReady());
    travelled += speed * delta;
    PlaceCells();
    BlinkNoInternetLabel(delta);
}

// To 0.9, 0.675 and 0.3375 of the full speed. At that it creeps on until the prize is at the marker.
void GameWheelOfFortuneView::SlowDown(float delta)
{
    const float prize = static_cast<float>(currentId) * Pitch();
    const bool hasCell = currentId < GetItemsSize();
    const bool isCreeping = circles == 0 && speed == newSpeed;
    if (isCreeping && (!hasCell || Repeat(prize - travelled, Length()) <= speed * delta))
    {
        travelled = prize;
        speed = 0.0f;
        if (hasCell)
            wheelItemViews[currentId]->SetBlink(true);
        SetState(WheelState::Stopped);
        return SetButtons(false, false, true);
    }
    speed = std::max(newSpeed, speed - BreakMultiplier * delta);
    if (speed == newSpeed && circles > 0)
        newSpeed *= --circles > 0 ? (static_cast<float>(circles) + 0.5f) * 0.5f : 0.5f;
}

// It fades in three times, and stays.
void GameWheelOfFortuneView::BlinkNoInternetLabel(float delta)
{
    if (noInternetLabelAlpha <= 0.0f)
        return;
    noInternetLabelAlpha = std::max(0.0f, noInternetLabelAlpha - delta);
    noInternetLabel->SetAlpha(1.0f - std::fmod(noInternetLabelAlpha * 3.0f, 1.0f));
}

float GameWheelOfFortuneView::Pitch() const
{
    return wheelItemViews.empty() ? 0.0f : wheelItemViews.front()->Object().Get<LayoutRect>()->Width() + spacing;
}

// Each at its place on the endless strip, as near to the marker as it comes.
void GameWheelOfFortuneView::PlaceCells()
{
    for (size_t i = 0; i < wheelItemViews.size(); ++i)
    {
        const float place = std::remainder(static_cast<float>(i) * Pitch() - travelled, Length());
        wheelItemViews[i]->Object().Get<LayoutRect>()->SetAnchoredPosition({place, 0.0f});
    }
}
