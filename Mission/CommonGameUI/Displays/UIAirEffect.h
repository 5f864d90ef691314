#pragma once

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Picture/Sprite.h"

#include <vector>

// Air that rushes past a fast player: pictures over the whole screen, one after the other.
class UIAirEffect final : public Component
{
public:
    void SetAlpha(float newAlpha);

    // Seconds between two pictures.
    void SetNextFrameDelay(float delay);

    void Describe(Fields& fields) override { fields("image", image)("sprites", sprites); }
    void Frame() override;

private:
    Ref<SpriteImage> image;
    std::vector<Sprite*> sprites;

    size_t currentIndex = 0;
    float alpha = 0.0f;
    float animationDelay = 0.0f;
    double nextFrameTime = 0.0; // game time
};
