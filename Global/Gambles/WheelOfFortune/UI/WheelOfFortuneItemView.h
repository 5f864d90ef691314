#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Picture/Sprite.h"

// A cell of the wheel.
class WheelOfFortuneItemView final : public Component
{
public:
    void SetItem(Sprite* icon, int count)
    {
        contentIcon->SetSprite(icon);
        countText->SetText(count >= 2 ? std::to_string(count) : "");
        SetBlink(false);
    }

    // Shows it as the one that has won.
    void SetBlink(bool isActive)
    {
        blinkObject->SetActive(isActive);
        if (!useColors)
            return;
        background->SetSprite(isActive ? wonBackground : normalBackground);
        countText->SetColour(isActive ? wonTextColor : normalTextColor);
    }

    void Describe(Fields& fields) override
    {
        fields("contentIcon", contentIcon)("countText", countText)("blinkObject", blinkObject);
        fields("useColors", useColors)("background", background);
        fields("normalBackground", normalBackground)("wonBackground", wonBackground);
        fields("normalTextColor", normalTextColor)("wonTextColor", wonTextColor);
    }

private:
    // Set by designers
    Ref<SpriteImage> contentIcon;
    Ref<Text> countText;
    Ref<SceneObject> blinkObject; // seen on the prize
    bool useColors = false;       // all that follows counts only with this
    Ref<SpriteImage> background;
    Sprite* normalBackground = nullptr;
    Sprite* wonBackground = nullptr;
    Colour normalTextColor;
    Colour wonTextColor;
};
