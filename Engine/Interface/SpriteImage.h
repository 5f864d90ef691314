#pragma once

#include "Engine/Interface/Graphic.h"

class Sprite;

// Shows a sprite, or a plain rectangle when it has none. Layouts call it "Image".
class SpriteImage final : public Graphic
{
public:
    NAMED_MEMBER_ENUM(Fill, Whole = 0, Horizontal = 1, Vertical = 2, Radial = 3)

    Sprite* GetSprite() const { return sprite; }
    void SetSprite(Sprite* newSprite);

    // How much of it is shown, 0..1, when its fill is not whole.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);

    bool KeepsAspect() const { return keepsAspect; }
    void SetKeepsAspect(bool keeps);

    void Describe(Fields& fields) override;

private:
    Sprite* sprite = nullptr;
    Fill fill = Fill::Whole;
    float fillAmount = 1.0f;
    bool keepsAspect = false;
};
