#pragma once

#include "Engine/Interface/SpriteImage.h"

#include <vector>

// A row of icons: lit ones for what is there, blinking ones for what comes next.
class UpgradableValueProgressBar final : public Component
{
public:
    // Values between min and max are spread over all icons.
    void SetValue(float currentValue, float nextValue, float min, float max);

    void Frame() override;
    void Describe(Fields& fields) override;

private:
    // Set by designers
    std::vector<Ref<SpriteImage>> activeIcons;
    std::vector<Ref<SpriteImage>> preActiveIcons; // behind the others
    bool blinkPreActive = true;
    float blinkTime = 1.0f; // seconds from dark to bright

    double blinkStart = 0.0;
};
