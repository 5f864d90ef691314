#include "Mission/CommonGameUI/Displays/UIAirEffect.h"

#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<UIAirEffect> componentClass{"UIAirEffect"};

void UIAirEffect::SetAlpha(float newAlpha)
{
    alpha = std::clamp(newAlpha, 0.0f, 1.0f);
    image->SetAlpha(alpha);
    image->SetEnabled(alpha > 0.0f);
}

void UIAirEffect::SetNextFrameDelay(float delay)
{
    animationDelay = std::max(delay, 0.0f);
}

void UIAirEffect::Frame()
{
    if (alpha == 0.0f || nextFrameTime >= Time::Now())
        return;
    if (sprites.empty())
        return SetAlpha(0.0f);
    currentIndex %= sprites.size();
    image->SetSprite(sprites[currentIndex++]);
    nextFrameTime = Time::Now() + animationDelay;
}
