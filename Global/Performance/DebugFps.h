#pragma once

#include "Engine/Interface/Text.h"

// Shows the frame rate: green, yellow below 30, red below 10.
class DebugFps final : public Component
{
public:
    void Created() override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Ref<Text> label;
    float updateInterval = 0.5f; // seconds

    float accum = 0.0f; // of the rates since the last update
    int frames = 0;
    float timeleft = 0.0f;
};
