#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Routine.h"

#include <span>

class Camera;

enum class BenchmarkResult
{
    NoProblem,
    SlowFPS,
    VerySlowFPS
};

// Fills the view with moving things for some seconds and measures the frames.
class BenchmarkRunner final : public Component
{
public:
    static constexpr int CriticalFPS = 30;
    static constexpr int TargetFPS = 50;

    // Things at a level of quality.
    static constexpr int MidCount = 250;
    static constexpr int HighCount = 350;
    static constexpr int UltraCount = 450;

    static constexpr float SpawnDistance = 10.0f; // metres before the camera

    Routine RunBenchmark(int quality);
    BenchmarkResult GetResult() const;

    // At a share of the sorted values, mixed between its two neighbours.
    static float CalculatePercentile(std::span<const float> sortedArray, float percentile);

    void Describe(Fields& fields) override;

    // Frame times of the last run in milliseconds
    float average = 0.0f;
    float median = 0.0f;
    float min = 0.0f;
    float max = 0.0f;
    float percentile90 = 0.0f;
    float percentile99 = 0.0f;
    float percentile999 = 0.0f;

private:
    Routine RunTest(int quality, float testDuration, float skipSeconds);
    Routine SpawnTestObjects(int quality);
    void SetupCamera(int quality);
    Routine MeasureFrames(float duration);
    void Evaluate(std::vector<float>& samples);
    void DestroyTestObjects();

    // Set by designers
    Ref<Camera> camera;
    Ref<SceneObject> root;
    Ref<SceneObject> benchmarkTemplate;
};
