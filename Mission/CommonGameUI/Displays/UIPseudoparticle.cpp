#include "Mission/CommonGameUI/Displays/UIPseudoparticle.h"

#include "Engine/Maths/Random.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<UIPseudoparticle> componentClass{"UIPseudoparticle"};

void UIPseudoparticle::Emit(float fadeTime)
{
    const Vector2 place{Random::Shared().Range(0.0f, 1.0f), Random::Shared().Range(0.0f, 1.0f)};
    LayoutRect& rect = image->GetRect();
    rect.SetAnchors(place, place);
    rect.SetAnchoredPosition({});
    image->SetColour(Colour::White);
    image->SetEnabled(true);
    fadeTimeInternal = curFadeTime = fadeTime;
}

void UIPseudoparticle::Frame()
{
    if (IsFree())
        return;
    curFadeTime -= Time::Delta();
    if (IsFree())
        return Stop();
    const float left = std::clamp(curFadeTime / fadeTimeInternal, 0.0f, 1.0f);
    image->SetColour({left, left, left, left});
}

void UIPseudoparticle::Stop()
{
    curFadeTime = 0.0f;
    image->SetColour({0.0f, 0.0f, 0.0f, 0.0f});
    image->SetEnabled(false);
}
