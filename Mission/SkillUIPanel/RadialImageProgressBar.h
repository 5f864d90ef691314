#pragma once

#include "Engine/Interface/SpriteImage.h"

// A ring that closes as a value grows.
class RadialImageProgressBar final : public Component
{
public:
    void SetValue(float currentValue, float max) { image->SetFillAmount(max > 0.0f ? currentValue / max : 0.0f); }

    void Describe(Fields& fields) override { fields("image", image); }

private:
    Ref<SpriteImage> image; // with a radial fill
};
