#include "Mission/DefaultUI/DefaultUIController.h"

#include "Engine/Time/Time.h"

#include <utility>

static const ComponentClass<DefaultUIController> componentClass{"DefaultUIController", Singleton};

namespace
{
constexpr float HitMarkFadePeriod = 0.5f;      // seconds
constexpr double DoubleTapMaxPeriod = 0.75;    // seconds
constexpr float DoubleTapMaxDistance = 100.0f; // pixels
}

void DefaultUIController::PostResolved()
{
    view->ToggleInteractButton(false);
    ToggleAerostatButton(AerostatButtonType::None);
}

void DefaultUIController::OnOpen()
{
    BaseUIController::OnOpen();
    HideHitMark();
}

void DefaultUIController::ToggleInteractButton(bool show)
{
    if (std::exchange(currentInteractButtonStatus, show) != show)
        view->ToggleInteractButton(show);
}

void DefaultUIController::ChangeInteractButtonType(InteractButtonType type)
{
    if (type == currentInteractButtonType)
        return;
    view->SetInteractButtonSprite(FindInteractSprite(interactButtonSprites, type));
    currentInteractButtonType = type;
}

void DefaultUIController::ToggleAerostatButton(AerostatButtonType type)
{
    view->ToggleAerostatBind(type == AerostatButtonType::Bind);
    view->ToggleAerostatUnbind(type == AerostatButtonType::Unbind);
}

void DefaultUIController::ActivateHitMark(bool isCritical)
{
    hitMark = {true, isCritical, 1.0f, 0.0f};
    view->ControllHitMark(true, 1.0f, isCritical);
}

void DefaultUIController::Frame()
{
    if (!hitMark.isShown)
        return;
    hitMark.alpha = Lerp(hitMark.alpha, 0.0f, ShareInFrame(hitMark.time / HitMarkFadePeriod, Time::Delta()));
    view->ControllHitMark(true, hitMark.alpha, hitMark.isCritical);
    hitMark.time += Time::Delta();
    if (hitMark.time > HitMarkFadePeriod)
        HideHitMark();
}

void DefaultUIController::HideHitMark()
{
    hitMark = {};
    view->ControllHitMark(false, 0.0f, false);
}

// A tap takes aim, two at the same place reload.
void DefaultUIController::OnScreenClick(const Vector3& screenPoint)
{
    if (lastClickTime < 0.0 || Time::Now() > lastClickTime + DoubleTapMaxPeriod)
        aimAssistManager->ClickedOnScreen(screenPoint);
    else if (Distance(screenPoint, lastClickPosition) < DoubleTapMaxDistance)
        inventoryManager->StartReloading();
    lastClickPosition = screenPoint;
    lastClickTime = Time::Now();
}
