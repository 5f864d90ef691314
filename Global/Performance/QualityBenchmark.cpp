/*
 * Finds the quality level for this device at the first launch and stores it with an upper limit.
 * Run prepares the window and awaits DetectQualityConfig, which returns at once if a level is
 * already stored. On Android the memory and chip tables suggest a level and the BenchmarkRunner
 * may lower it; other platforms go by whether there is a graphics chip. SetQuality both stores a
 * level and applies it.
 */
#include "Global/Performance/QualityBenchmark.h"

#include "Common/PrivacyPolicy/IConsentManager.h"
#include "Engine/Device/Device.h"
#include "Engine/Log/Log.h"
#include "Engine/Picture/Picture.h"
#include "Engine/Picture/Shader.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Window/Screen.h"
#include "Engine/Window/Window.h"
#include "Global/Performance/BenchmarkRunner.h"
#include "Global/Performance/GpuProfiler.h"
#include "Global/Performance/MemoryProfiler.h"
#include "Global/Performance/PerformanceHelper.h"
#include "Global/Performance/ShaderLOD.h"

#include <algorithm>

using namespace PerformanceHelper;

static const ComponentClass<QualityBenchmark> componentClass{"QualityBenchmark"};

void QualityBenchmark::Describe(Fields& fields)
{
    fields("memoryProfileJson", memoryProfileJson)("gpuProfileJson", gpuProfileJson);
    fields("consentManager", consentManager)("benchmark", benchmark);
}

void QualityBenchmark::Started()
{
    StartRoutine(Run());
}

Routine QualityBenchmark::Run()
{
    Window::KeepAwake(true);
    // With vertical sync off, the pace comes from the target frame rate set next.
    Window::SetVerticalSync(false);
    Screen::SetTargetFrameRate(60.0f);
    co_await DetectQualityConfig();
    // Reached on every path through the detection, including its early returns, and not before a
    // benchmark has ended.
    consentManager->Init();
}

Routine QualityBenchmark::DetectQualityConfig()
{
    co_await Wait::EndOfFrame();
    if (KeyValueStore::Main().Has(BenchmarkCompletedKey))
        co_return;
    PrintSystemInfo();
    if (!IsAndroid())
    {
        SetQuality(Device::Facts().hasGraphicsChip ? UltraConfig : LowConfig);
        SetQualityLimit(UltraConfig);
        co_return;
    }

    const int byMemory = MemoryProfiler(memoryProfileJson).GetProfile(Device::Facts().memoryMegabytes);
    const int byChip = GpuProfiler(gpuProfileJson).GetProfile(Device::Facts().graphicsName, GetChipsetName());
    // The weaker part decides: High by memory and Medium by chip give Medium. A level known by
    // memory alone must also pass the hardware check, and one known by chip alone is not used, so
    // it ends in the cautious values below.
    if (byMemory != UndefinedConfig && byChip != UndefinedConfig)
        co_await SetQualityWithBenchmark(std::min(byMemory, byChip));
    else if (byMemory != UndefinedConfig && IsQualitySupportedByHardware(byMemory))
        co_await SetQualityWithBenchmark(byMemory);
    else
    {
        SetQualityLimit(MediumConfig);
        SetQuality(LowConfig);
    }
}

// The level is kept before it is tried out, so that a device that fails at it does so only once.
Routine QualityBenchmark::SetQualityWithBenchmark(int quality)
{
    // SetQuality marks the detection as completed, so with the limit stored first, a program that
    // ends between the two calls detects anew at its next launch.
    SetQualityLimit(quality);
    SetQuality(quality);
    if (!benchmark)
        co_return;
    co_await benchmark->RunBenchmark(quality);
    // The values of BenchmarkResult serve as the number of levels to go down, so their order
    // matters. VerySlowFPS is 2 and takes Ultra, 3, to Medium, 1.
    const int step = static_cast<int>(benchmark->GetResult());
    if (step == 0)
        co_return;
    Log::Info("Slow frames detected! Reduce quality: {}", step);
    // Going down stops at Low, and the limit stays at the level that was tried.
    SetQuality(std::max(quality - step, LowConfig));
}

// On Android the levels above Medium require instancing.
bool QualityBenchmark::IsQualitySupportedByHardware(int index)
{
    return !IsAndroid() || index <= MediumConfig || IsInstancingSupported();
}

// Stores the level and the completed mark together, then applies the level for this run; a later
// launch skips the detection and so doesn't come through here. An index outside the known levels
// gets the LOW shaders.
void QualityBenchmark::SetQuality(int index)
{
    KeyValueStore::Main().SetInt(ConfigByBenchmarkKey, index);
    KeyValueStore::Main().SetInt(BenchmarkCompletedKey, 1);
    const ShaderLOD level = index == MediumConfig  ? ShaderLOD::MID
                            : index == HighConfig  ? ShaderLOD::HIGH
                            : index == UltraConfig ? ShaderLOD::ULTRA
                                                   : ShaderLOD::LOW;
    Shader::SetLevel(static_cast<int>(level));
    Picture::SetQualityLevel(index);
    KeyValueStore::Main().Save();
}

void QualityBenchmark::SetQualityLimit(int index)
{
    KeyValueStore::Main().SetInt(QualityConfigLimitKey, index);
    KeyValueStore::Main().Save();
}

// Empty except on Android, so the system info then begins with a blank name.
std::string QualityBenchmark::GetChipsetName()
{
    return IsAndroid() ? Device::Facts().hardwareName : "";
}

void QualityBenchmark::PrintSystemInfo()
{
    const DeviceFacts& device = Device::Facts();
    Log::Info(
        "System Info: {}\nProcessor count: {}\nProcessor frequency: {}\nSystem memory size: {}\n"
        "Graphics device name: {}\nGraphics device type: {}\nGraphics memory size: {}\nGraphics shader level: {}\n"
        "Max texture size: {}",
        GetChipsetName(), device.processorCount, device.processorMegahertz, device.memoryMegabytes, device.graphicsName,
        ::ToText(device.graphicsApi), device.graphicsMegabytes, device.shaderLevel, device.largestTexture);
}
