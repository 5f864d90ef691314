#include "Mission/Water/UnderwaterVisualEffect.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Time/Time.h"
#include "Shaders/Weather/WeatherManager.h"

static const ComponentClass<UnderwaterVisualEffect> componentClass{"UnderwaterVisualEffect"};

static constexpr float UnderwaterEffectLerpTime = 1.0f; // seconds

void UnderwaterVisualEffect::Describe(Fields& fields)
{
    fields("underwaterSprite", underwaterSprite);
}

void UnderwaterVisualEffect::PostResolved()
{
    Object().SetActive(true);
    underwaterSprite->Object().SetActive(false);
    uwSpriteStartAlpha = underwaterSprite->GetColour().a;
    uwCurrentTime = 2.0f * UnderwaterEffectLerpTime;
}

void UnderwaterVisualEffect::ToggleUnderwaterEffect(bool status)
{
    if (status == uwCurrentStatus)
        return;
    uwCurrentStatus = status;
    uwCurrentTime = 0.0f;
    if (auto* weather = Scenes::FindComponent<WeatherManager>())
        weather->SetCameraInWater(status);
}

void UnderwaterVisualEffect::Frame()
{
    if (uwCurrentTime >= UnderwaterEffectLerpTime)
        return;
    uwCurrentTime += Time::Delta();
    const float target = uwCurrentStatus ? uwSpriteStartAlpha : 0.0f;
    const float alpha = Lerp(underwaterSprite->GetColour().a, target, uwCurrentTime);
    underwaterSprite->SetAlpha(alpha);
    underwaterSprite->Object().SetActive(alpha > 0.0f);
}
