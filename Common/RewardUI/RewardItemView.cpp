#include "Common/RewardUI/RewardItemView.h"

#include "Engine/Time/Time.h"

#include <cmath>

static const ComponentClass<RewardItemView> componentClass{"RewardItemView"};

void RewardItemView::Setup(Sprite* sprite, int newAmount, bool newIsPlural)
{
    isPlural = newIsPlural;
    oldAmount = 0;
    amount = newAmount;
    animateTime = amount > 0 ? 1.0f : 0.0f;
    amountLabel->Object().SetActive(amount > 0);
    ShowAmount(amount);
    icon->Object().SetActive(sprite);
    icon->SetSprite(sprite);
    icon->SetKeepsAspect(true);
}

void RewardItemView::DoubleAmount()
{
    if (!isPlural)
        return;
    amount *= 2;
    animateTime = 1.0f;
}

void RewardItemView::Frame()
{
    if (!isPlural || animateTime <= 0.0f)
        return;
    const double back = static_cast<double>(Clamp01(animateTime)) * (oldAmount - amount);
    ShowAmount(static_cast<int>(std::nearbyint(amount + back)));
    animateTime -= Time::UnscaledDelta();
    if (animateTime > 0.0f)
        return;
    oldAmount = amount;
    ShowAmount(amount);
}
