/*
 * Shows a panel above the other canvases and, after a delay, lets one tap run the action given to
 * Show. Frame only swaps the texts; OnTap checks the timer itself.
 */
#include "Global/Ads/AdsResetter.h"

#include "Engine/Interface/Canvas.h"

#include <algorithm>
#include <utility>

static const ComponentClass<AdsResetter> componentClass{"AdsResetter"};

void AdsResetter::Describe(Fields& fields)
{
    fields("rootPanel", rootPanel)("controlledCanvas", controlledCanvas);
    fields("loadingText", loadingText)("tapText", tapText);
    fields.Operation("OnTap", &AdsResetter::OnTap);
}

void AdsResetter::Show(std::function<void()> action)
{
    timer.ResetTime();
    loadingText->SetActive(true);
    tapText->SetActive(false);
    onTap = std::move(action);
    TogglePanel(true);
    ShowOnTop();
    ToggleUpdateCall(true);
}

void AdsResetter::ShowOnTop()
{
    int highest = 0;
    // Its own canvas is left out, or its order would climb by one with each Show.
    for (const Canvas* canvas : Canvas::InOrder())
        if (canvas != controlledCanvas.Get())
            highest = std::max(highest, canvas->SortingOrder());
    controlledCanvas->SetSortingOrder(highest + 1);
}

void AdsResetter::Hide()
{
    onTap = nullptr;
    TogglePanel(false);
}

bool AdsResetter::IsActive() const
{
    return rootPanel->IsActive();
}

void AdsResetter::TogglePanel(bool show)
{
    rootPanel->SetActive(show);
}

void AdsResetter::Frame()
{
    if (!isUpdating || !timer.IsTimeToAction())
        return;
    loadingText->SetActive(false);
    tapText->SetActive(true);
    ToggleUpdateCall(false);
}

void AdsResetter::OnTap()
{
    if (!timer.IsTimeToAction())
        return;
    // Emptied before the call, so a second tap does nothing and the action may call Hide.
    if (const auto action = std::exchange(onTap, nullptr))
        action();
}
