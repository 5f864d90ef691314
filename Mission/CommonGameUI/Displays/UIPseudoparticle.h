#pragma once

#include "Engine/Interface/SpriteImage.h"

// A picture that appears somewhere on its parent and fades.
class UIPseudoparticle final : public Component
{
public:
    bool IsFree() const { return curFadeTime <= 0.0f; }

    void Emit(float fadeTime);
    void Stop();

    void Describe(Fields& fields) override { fields("image", image); }
    void Frame() override;

private:
    Ref<SpriteImage> image;
    float fadeTimeInternal = 0.0f;
    float curFadeTime = 0.0f; // seconds left
};
