/*
 * Judges whether the device keeps up at a quality level by drawing a wall of tiles and timing the
 * frames. RunBenchmark starts RunTest, which spawns the tiles, sets the camera, lets the rate
 * settle, measures and clears up, each step awaited before the next. MeasureFrames hands its
 * samples to Evaluate, which fills the public figures in milliseconds. GetResult only reads
 * percentile99 from them, so it has a meaning after RunBenchmark has been awaited to its end.
 */
#include "Global/Performance/BenchmarkRunner.h"

#include "Engine/Log/Log.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Picture/Camera.h"
#include "Engine/Time/Time.h"
#include "Global/Performance/PerformanceHelper.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static const ComponentClass<BenchmarkRunner> componentClass{"BenchmarkRunner"};

namespace
{
constexpr float MillisecondsInSecond = 1000.0f;
}

void BenchmarkRunner::Describe(Fields& fields)
{
    fields("camera", camera)("root", root)("benchmarkTemplate", benchmarkTemplate);
}

Routine BenchmarkRunner::RunBenchmark(int quality)
{
    co_await RunTest(quality, 4.0f, 1.0f);
}

BenchmarkResult BenchmarkRunner::GetResult() const
{
    // The slower limit is tested first because such a frame time passes the other test too. The
    // limits are 1000 / 30 = 33.3 ms and 1000 / 50 = 20 ms, so 25 ms gives SlowFPS. Before a run
    // percentile99 is 0, which gives NoProblem.
    if (percentile99 >= MillisecondsInSecond / CriticalFPS)
        return BenchmarkResult::VerySlowFPS;
    return percentile99 >= MillisecondsInSecond / TargetFPS ? BenchmarkResult::SlowFPS : BenchmarkResult::NoProblem;
}

Routine BenchmarkRunner::RunTest(int quality, float testDuration, float skipSeconds)
{
    co_await SpawnTestObjects(quality);
    SetupCamera(quality);
    // Keeps the cost of spawning the tiles out of the samples.
    co_await Wait::Seconds(skipSeconds);
    co_await MeasureFrames(testDuration);
    DestroyTestObjects();
}

// A wall of tiles that fills the view, a row a frame.
Routine BenchmarkRunner::SpawnTestObjects(int quality)
{
    const int count = quality == PerformanceHelper::HighConfig    ? HighCount
                      : quality == PerformanceHelper::UltraConfig ? UltraCount
                                                                  : MidCount;
    // Tiles left from an earlier run would add to the load. This comes before the early return, so
    // the root is cleared even when nothing is spawned.
    DestroyTestObjects();
    const Camera* view = Camera::Main();
    if (!benchmarkTemplate || !view)
        co_return;
    // The smallest square grid that holds the count: 250 gives 15.8, so 16 by 16, with 15 full
    // rows and 10 tiles in the last.
    const int grid = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
    // The height of the view at SpawnDistance. A field of view of 60 degrees gives 2 * 10 *
    // tan(30°), about 11.5 metres; the aspect then gives the width.
    const float height = 2.0f * SpawnDistance * std::tan(view->FieldOfView() * 0.5f * DegreesToRadians);
    const float stepX = height * view->Aspect() / static_cast<float>(grid);
    const float stepY = height / static_cast<float>(grid);
    const Vector3 right = view->Object().Right() * stepX, up = view->Object().Up() * stepY;
    // The lower left corner of the wall. The half steps added below put each tile's centre in the
    // middle of its cell.
    const Vector3 origin = view->Object().Position() + view->Object().Forward() * SpawnDistance -
                           (right + up) * (static_cast<float>(grid) * 0.5f);

    int spawned = 0;
    for (int row = 0; row < grid && spawned < count; ++row)
    {
        for (int column = 0; column < grid && spawned < count; ++column, ++spawned)
        {
            const Vector3 place =
                origin + right * (static_cast<float>(column) + 0.5f) + up * (static_cast<float>(row) + 0.5f);
            SceneObject::Copy(*benchmarkTemplate, place, {}, root.Get()).SetLocalScale({stepX, stepY, 1.0f});
        }
        co_await Wait::NextFrame();
    }
}

void BenchmarkRunner::SetupCamera(int quality)
{
    if (camera)
        camera->SetFeatures(quality == PerformanceHelper::UltraConfig);
}

Routine BenchmarkRunner::MeasureFrames(float duration)
{
    std::vector<float> samples;
    samples.reserve(static_cast<size_t>(duration / 0.01666f));
    // Time is added up in milliseconds from the samples themselves. The first pass samples the
    // current frame without waiting, so a positive duration yields at least one sample, which
    // Evaluate needs.
    for (float elapsed = 0.0f; elapsed < duration * MillisecondsInSecond; elapsed += samples.back())
    {
        if (!samples.empty())
            co_await Wait::NextFrame();
        samples.push_back(Time::Delta() * MillisecondsInSecond);
    }
    Evaluate(samples);
}

// Needs at least one sample and sorts the caller's list in place. With an even number of samples
// the median is the upper of the two middle ones.
void BenchmarkRunner::Evaluate(std::vector<float>& samples)
{
    average = std::accumulate(samples.begin(), samples.end(), 0.0f) / static_cast<float>(samples.size());
    std::sort(samples.begin(), samples.end());
    median = samples[samples.size() / 2];
    min = samples.front();
    max = samples.back();
    percentile90 = CalculatePercentile(samples, 0.9f);
    percentile99 = CalculatePercentile(samples, 0.99f);
    percentile999 = CalculatePercentile(samples, 0.999f);

    const auto rate = [](float milliseconds) { return MillisecondsInSecond / milliseconds; };
    // The rates swap ends: the shortest frame time, min, is the highest rate and is logged as MAX.
    Log::Info("[Benchmark] AVG: {:.2f}FPS | MEDIAN: {:.2f}FPS | MAX: {:.2f}FPS | MIN: {:.2f}FPS", rate(average),
              rate(median), rate(min), rate(max));
    Log::Info("[Performance] 90% of frames: ≤ {:.2f}ms (≥ {:.1f}FPS)", percentile90, rate(percentile90));
    Log::Info("[Performance] 99% of frames: ≤ {:.2f}ms (≥ {:.1f}FPS)", percentile99, rate(percentile99));
    Log::Info("[Performance] 99.9% of frames: ≤ {:.2f}ms (≥ {:.1f}FPS)", percentile999, rate(percentile999));
}

// Expects ascending values and a percentile from 0 to 1, since others would index outside the
// array. For 10, 20, 30, 40, 50 and 0.9 the place is 4 * 0.9 = 3.6, so the result lies 0.6 of the
// way from 40 to 50, at 46.
float BenchmarkRunner::CalculatePercentile(std::span<const float> sortedArray, float percentile)
{
    if (sortedArray.empty())
        return 0.0f;
    const float place = static_cast<float>(sortedArray.size() - 1) * percentile;
    const auto low = static_cast<size_t>(std::floor(place)), high = static_cast<size_t>(std::ceil(place));
    return Lerp(sortedArray[low], sortedArray[high], place - std::floor(place));
}

// Destroys each child of the root, whoever put it there, so the root must hold nothing but tiles.
void BenchmarkRunner::DestroyTestObjects()
{
    if (root)
        for (const auto& child : root->Children())
            child->Destroy();
}
