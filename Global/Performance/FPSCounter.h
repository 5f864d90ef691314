#pragma once

#include "Engine/Objects/ComponentClass.h"

#include <array>
#include <vector>

// Measures the frames that the player really gets, in intervals of 60.
class FPSCounter final : public Component
{
public:
    static constexpr int FrameRange = 60;

    // Of one interval. Rates are whole frames a second.
    struct Fps
    {
        float LogTime = 0.0f; // seconds since the start of the test
        int Max = 0;
        int Avg = 0;
        int Min = 0;
        float AvrMs = 0.0f;
        float SlowMs = 0.0f; // the longest frame
    };

    // Intervals with an average from drawdownMin to minAvgFPS count as drawdowns; those below, or with a single frame
    // below minMinFPS, as spikes.
    void StartCounter(int newIntervalCount, int newMinAvgFPS, int newMinMinFPS, int newDrawdownMin);

    bool IsTestStarted() const { return testStarted; }
    bool IsTestFinished() const { return isTestFinished; }

    int SpikesFpsCount() const { return static_cast<int>(testSpikeFps.size()); }
    float DrawdownResultRatio() const;
    const std::vector<Fps>& GetTestFps() const { return testFps; }
    int GetMinAvgFps() const;

    // A whole number; 0 before the first interval.
    int GetAverageFPS() const;

    void Frame() override;

private:
    void MakeTestStep();
    Fps CalculateFPS() const;

    std::array<float, FrameRange> frameTimeBuffer{}; // seconds
    int frameBufferIndex = 0;

    std::vector<Fps> testFps;
    std::vector<Fps> testSpikeFps;
    std::vector<Fps> testDrawdownFps;

    int intervalCount = 0; // still to come
    int minAvgFPS = 0;
    int minMinFPS = 0;
    int drawdownMin = 30;
    double startedTime = 0.0; // unscaled
    bool testStarted = false;
    bool isTestFinished = false;
};
