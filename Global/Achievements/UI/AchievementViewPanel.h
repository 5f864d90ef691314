#pragma once

#include "Engine/Interface/Button.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Interface/Text.h"

class IAchievementsView;
struct AchievementItemInfo;

// A row of the achievements screen: how far the player is, with a star for each level.
class AchievementViewPanel final : public Component
{
public:
    // The record stays the controller's.
    void Init(const AchievementItemInfo& newInfo, IAchievementsView& newView);

    void UpdateInfo();
    void Refresh(bool isSelected);

    void Describe(Fields& fields) override;

private:
    void Click();

    // Set by designers
    Ref<SpriteImage> icon;
    Ref<Slider> rateSlider;
    Colour baseColor; // of the bar
    Colour fullColor;
    Ref<Text> achievementNameText;
    Ref<Text> rateText;
    std::vector<Ref<SpriteImage>> stars;
    Colour levelStar; // of levels that are reached, and of others
    Colour emptyStar;
    Ref<SpriteImage> backgroundImage;
    Colour normalColor;
    Colour highlightedColor; // while a reward waits
    Colour selectedColor;

    IAchievementsView* view = nullptr;
    const AchievementItemInfo* info = nullptr;
};
