/*
 * Collects the rate of each frame in unscaled time and, whenever updateInterval has run out,
 * writes their mean to the label and starts over.
 */
#include "Global/Performance/DebugFps.h"

#include "Engine/Time/Time.h"

#include <fmt/format.h>

static const ComponentClass<DebugFps> componentClass{"DebugFps"};

void DebugFps::Describe(Fields& fields)
{
    fields("label", label)("updateInterval", updateInterval);
}

void DebugFps::Created()
{
    label->SetText("Gathering data...");
    timeleft = updateInterval;
}

void DebugFps::Frame()
{
    const float duration = Time::UnscaledDelta();
    if (duration <= 0.0f)
        return;
    timeleft -= duration;
    // The mean is of rates, not of times: frames of 10 and 30 ms show 66.67, not 50.
    accum += 1.0f / duration;
    ++frames;
    if (timeleft > 0.0f)
        return;
    const float rate = accum / static_cast<float>(frames);
    const char* colour = rate < 10.0f ? "#ff0000ff" : rate < 30.0f ? "#ffFF00ff" : "#00FF00ff";
    label->SetText(fmt::format("<color={}>{:.2f} FPS</color> ", colour, rate));
    timeleft = updateInterval;
    accum = 0.0f;
    frames = 0;
}
