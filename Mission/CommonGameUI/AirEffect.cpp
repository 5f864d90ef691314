#include "Mission/CommonGameUI/AirEffect.h"

#include "Engine/Time/Time.h"
#include "Mission/CommonGameUI/ICommonGameView.h"

static constexpr double StopAirEffectTimeDelta = 0.2; // seconds

AirEffect::AirEffect() = default;

void AirEffect::Settings::Describe(Fields& fields)
{
    fields("alphaBySpeed", alphaBySpeed)("animationDelayBySpeed", animationDelayBySpeed);
}

void AirEffect::Refresh(float playerVelocity)
{
    velocity = playerVelocity;
    lastUpdateTime = Time::Now();
}

void AirEffect::Show(bool isViewOpened)
{
    const bool isFlying = isViewOpened && Time::Now() - lastUpdateTime < StopAirEffectTimeDelta;
    view->SetAirEffectAlpha(isFlying ? settings.alphaBySpeed.Evaluate(velocity) : 0.0f);
    view->SetAirEffectAnimationDelay(isFlying ? settings.animationDelayBySpeed.Evaluate(velocity) : 0.0f);
}
