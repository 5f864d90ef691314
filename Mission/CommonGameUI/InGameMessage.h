#pragma once

#include "Engine/Interface/CanvasGroup.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Interface/Text.h"
#include "Engine/Maths/Curve.h"

// A short line that rises and fades.
class InGameMessage final : public Component
{
public:
    void Setup(std::string_view message, const Colour& colour, Sprite* icon);
    void ShowAt(Vector2 position);
    void UpdateProcess(float delta);

    float CurrentLifeTime() const { return currentLifeTime; }

    void Describe(Fields& fields) override;

private:
    void Animate();

    // Set by designers
    Ref<LayoutRect> messageRoot; // stands where the line begins
    Ref<LayoutRect> messageBody; // moves upwards
    Ref<Text> messageText;
    Ref<SpriteImage> messageIcon;
    Ref<CanvasGroup> messageCanvas;
    Curve yOffsetByTime = Curve::Linear(0.0f, 0.0f, 1.0f, 100.0f);
    float yOffsetScale = 300.0f;
    Curve alphaByTime = Curve::Linear(0.0f, 1.0f, 1.0f, 0.0f);

    float currentAnimationProgress = 0.0f; // 0 to 1
    float currentLifeTime = 0.0f;          // seconds
};
