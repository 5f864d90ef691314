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
}

void GameWheelOfFortuneView::Describe(Fields& fields)
{
    fields("StartWheelButton", startWheelButton)("StopWheelButton", stopWheelButton);
    fields("ClaimRewardButton", claimRewardButton)("DoubleRewardButton", doubleRewardButton);
    fields("BackButton", backButton)("noInternetLabel", noInternetLabel)("WheelItemViews", wheelItemViews);
    fields("offlineSpinButton", offlineSpinButton)("offlineRetryButton", offlineRetryButton);
    fields("DoubleRewardConsumable", doubleRewardConsumable)("DoubleRewardNonConsumable", doubleRewardNonConsumable);
    fields("MaximumSpeed", maximumSpeed)("WheelSpeed", wheelSpeed)("spacing", spacing);
    fields.Operation("StartWheel", &GameWheelOfFortuneView::StartWheel);
    fields.Operation("StopWheel", &GameWheelOfFortuneView::StopWheel);
    fields.Operation("ClaimReward", &GameWheelOfFortuneView::ClaimReward);
    fields.Operation("DoubleReward", &GameWheelOfFortuneView::DoubleReward);
    fields.Operation("CheckAdsButton", &GameWheelOfFortuneView::CheckAds);
    fields.Operation("Close", &GameWheelOfFortuneView::Close);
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
    CheckAds();
    BaseView::Open();
}

// The first wheel is free. Without a connection the player may spin all the same.
void GameWheelOfFortuneView::CheckAds()
{
    const bool isOffline = wheelOfFortuneManager->IsFirstPlayed() &&
                           adsManager->GetInterstitialState() != InterstitialState::PaidAdsReady;
    startWheelButton->SetActive(!isOffline);
    ShowOfflineForm(isOffline);
}

void GameWheelOfFortuneView::ShowOfflineForm(bool show)
{
    for (const Ref<SceneObject>& part : {noInternetLabel, offlineSpinButton, offlineRetryButton})
        part->SetActive(show);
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

// Slows down evenly, on a way that ends with the prize in the middle: v^2 = 2 a s.
void GameWheelOfFortuneView::StopWheel()
{
    if (currentState != WheelState::Running)
        return;
    const float toPrize = static_cast<float>(currentId) * Pitch() - std::fmod(travelled, Length());
    goal = travelled + toPrize + Length() * (toPrize < 0.0f ? 2.0f : 1.0f);
    slowing = speed * speed / (2.0f * (goal - travelled));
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
    {
        speed = std::sqrt(std::max(0.0f, 2.0f * slowing * (goal - travelled)));
        if (goal - travelled < 1.0f)
        {
            travelled = goal;
            speed = 0.0f;
            SetState(WheelState::Stopped);
            SetButtons(false, false, true);
        }
    }
    else if (currentState == WheelState::Stopped)
    {
        wheelItemViews[currentId]->SetBlink(std::fmod(Time::UnscaledNow(), 0.6) < 0.4);
        doubleRewardButton->SetInteractable(controller->IsRewardReady());
    }
    travelled += speed * delta;
    if (currentState == WheelState::Breaked)
        travelled = std::min(travelled, goal);
    PlaceCells();
}

float GameWheelOfFortuneView::Pitch() const
{
    return wheelItemViews.front()->Object().Get<LayoutRect>()->Width() + spacing;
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
