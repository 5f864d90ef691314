#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"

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
    void SetBlink(bool isActive) { blinkObject->SetActive(isActive); }

    void Describe(Fields& fields) override
    {
        fields("contentIcon", contentIcon)("countText", countText)("blinkObject", blinkObject);
    }

private:
    // Set by designers
    Ref<SpriteImage> contentIcon;
    Ref<Text> countText;
    Ref<SceneObject> blinkObject; // seen on the prize
};
