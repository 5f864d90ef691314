/*
 * Lights a share of two icon rows and blinks the second. SetValue decides which icons are on and
 * restarts the blink; Frame then changes only the alpha of those that are on. The blink runs on
 * unscaled time, apart from the game's time scale.
 */
#include "Mission/SkillUIPanel/UpgradableValueProgressBar.h"

#include "Engine/Time/Time.h"

#include <cmath>

static const ComponentClass<UpgradableValueProgressBar> componentClass{"UpgradableValueProgressBar"};

void UpgradableValueProgressBar::Describe(Fields& fields)
{
    fields("activeIcons", activeIcons)("preActiveIcons", preActiveIcons);
    fields("blinkPreActive", blinkPreActive)("blinkTime", blinkTime);
}

void UpgradableValueProgressBar::SetValue(float currentValue, float nextValue, float min, float max)
{
    // Both rows are measured by the number of active icons. With ten of them, 2 in the range 0 to
    // 5 gives 4; an empty range gives none.
    const auto toIcons = [&](float value)
    {
        const float part = max > min ? (value - min) / (max - min) : 0.0f;
        return static_cast<int>(std::nearbyint(part * static_cast<float>(activeIcons.size())));
    };
    for (int i = 0; i < static_cast<int>(activeIcons.size()); ++i)
        activeIcons[i]->Object().SetActive(i < toIcons(currentValue));
    for (int i = 0; i < static_cast<int>(preActiveIcons.size()); ++i)
        preActiveIcons[i]->Object().SetActive(i < toIcons(nextValue));
    blinkStart = Time::UnscaledNow();
}

void UpgradableValueProgressBar::Frame()
{
    if (!blinkPreActive)
        return;
    const double turns = (Time::UnscaledNow() - blinkStart) / blinkTime;
    // A triangle wave: alpha is 0 at the start, 1 after blinkTime and 0 again after twice that.
    const float alpha = static_cast<float>(1.0 - std::abs(std::fmod(turns, 2.0) - 1.0));
    for (const Ref<SpriteImage>& icon : preActiveIcons)
        if (icon->Object().IsActive())
            icon->SetAlpha(alpha);
}
