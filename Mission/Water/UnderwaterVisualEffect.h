#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Mission/Water/IUnderwaterVisualEffect.h"

// Fades the picture over the screen in and out that shows that the camera is in water, where no rain falls.
class UnderwaterVisualEffect final : public Component, public IUnderwaterVisualEffect, public IPostResolved
{
public:
    void PostResolved() override;
    void ToggleUnderwaterEffect(bool status) override;

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Ref<SpriteImage> underwaterSprite; // set by designers

    float uwSpriteStartAlpha = 1.0f;
    float uwCurrentTime = 0.0f; // seconds of the fade that have passed
    bool uwCurrentStatus = false;
};
