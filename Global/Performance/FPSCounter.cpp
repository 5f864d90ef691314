/*
 * Records frame times in a ring of FrameRange slots and, during a test, turns each full round into
 * one Fps record. Frame fills the ring whether or not a test runs; StartCounter clears the lists
 * and sets the limits, and MakeTestStep sorts the records into them until intervalCount is used
 * up. The getters read these lists, which stay until the next StartCounter.
 */
#include "Global/Performance/FPSCounter.h"

#include "Engine/Maths/Scalar.h"
#include "Engine/Time/Time.h"

#include <algorithm>

static const ComponentClass<FPSCounter> componentClass{"FPSCounter"};

void FPSCounter::StartCounter(int newIntervalCount, int newMinAvgFPS, int newMinMinFPS, int newDrawdownMin)
{
    for (auto* list : {&testFps, &testSpikeFps, &testDrawdownFps})
    {
        list->clear();
        list->reserve(100);
    }
    intervalCount = newIntervalCount;
    minAvgFPS = newMinAvgFPS;
    minMinFPS = newMinMinFPS;
    drawdownMin = newDrawdownMin;
    startedTime = Time::UnscaledNow();
    testStarted = true;
    isTestFinished = false;
}

float FPSCounter::DrawdownResultRatio() const
{
    return testFps.empty() ? 0.0f : static_cast<float>(testDrawdownFps.size()) / static_cast<float>(testFps.size());
}

int FPSCounter::GetMinAvgFps() const
{
    // Without records min_element returns the end, which must not be read.
    const auto least = std::min_element(testFps.begin(), testFps.end(), [](auto& a, auto& b) { return a.Avg < b.Avg; });
    return least == testFps.end() ? 0 : least->Avg;
}

int FPSCounter::GetAverageFPS() const
{
    // Both the records and this mean drop their fractions: 49 and 50 give 49.
    int sum = 0;
    for (const Fps& fps : testFps)
        sum += fps.Avg;
    return testFps.empty() ? 0 : sum / static_cast<int>(testFps.size());
}

void FPSCounter::Frame()
{
    frameTimeBuffer[frameBufferIndex] = Time::UnscaledDelta();
    frameBufferIndex = (frameBufferIndex + 1) % FrameRange;
    if (testStarted)
        MakeTestStep();
}

void FPSCounter::MakeTestStep()
{
    // Checked before the interval is counted, so the test finishes one frame after its last
    // record.
    if (intervalCount <= 0)
    {
        testStarted = false;
        isTestFinished = true;
        return;
    }
    // The index is back at 0 only when the last slot has just been filled.
    if (frameBufferIndex != 0)
        return;
    --intervalCount;
    const Fps fps = CalculateFPS();
    // With limits 45, 5 and 30, an average of 32 is a drawdown and 25 a spike. An average of 40
    // with one frame at 3 goes into both lists.
    if (fps.Avg < minAvgFPS && fps.Avg >= drawdownMin)
        testDrawdownFps.push_back(fps);
    if (fps.Min < minMinFPS || fps.Avg < drawdownMin)
        testSpikeFps.push_back(fps);
    testFps.push_back(fps);
}

FPSCounter::Fps FPSCounter::CalculateFPS() const
{
    Fps result{.LogTime = static_cast<float>(Time::UnscaledNow() - startedTime), .Min = INT32_MAX};
    int frames = 0;
    float rates = 0.0f, seconds = 0.0f;
    for (const float duration : frameTimeBuffer)
    {
        if (duration <= 0.0f)
            continue; // not a frame yet
        // Each rate is cut to a whole number before the averaging: 59 frames at 64 and one at 4
        // give 3780 / 60 = 63.
        const int rate = TruncateToInt(1.0f / duration);
        result.Max = std::max(result.Max, rate);
        result.Min = std::min(result.Min, rate);
        result.SlowMs = std::max(result.SlowMs, duration * 1000.0f);
        rates += static_cast<float>(rate);
        seconds += duration;
        ++frames;
    }
    // Avoids the division by zero and keeps the starting INT32_MAX out of Min.
    if (frames == 0)
        return {.LogTime = result.LogTime};
    result.Avg = TruncateToInt(rates / static_cast<float>(frames));
    result.AvrMs = seconds / static_cast<float>(frames) * 1000.0f;
    return result;
}
