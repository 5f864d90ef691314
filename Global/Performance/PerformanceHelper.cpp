/*
 * Answers questions about the platform from the device facts and turns quality names into the
 * config indices that the profilers and the benchmark compare.
 */
#include "Global/Performance/PerformanceHelper.h"

#include "Engine/Device/Device.h"

#include <algorithm>

bool PerformanceHelper::IsStandalone()
{
    return Device::Facts().platform == DevicePlatform::Desktop;
}

bool PerformanceHelper::IsAndroid()
{
    return Device::Facts().platform == DevicePlatform::Android;
}

bool PerformanceHelper::IsiOS()
{
    return Device::Facts().platform == DevicePlatform::Ios;
}

bool PerformanceHelper::IsInstancingSupported()
{
    const DeviceFacts& device = Device::Facts();
    // On Android the hasInstancing fact is not consulted: OpenGL ES 3 needs a shader level of at
    // least 35, and other graphics interfaces pass at any level.
    if (!IsAndroid())
        return device.hasInstancing;
    constexpr int lastWithout = 34;
    return device.graphicsApi != GraphicsApi::OpenGlEs3 || device.shaderLevel > lastWithout;
}

int PerformanceHelper::ConvertQualityNameToIndex(const std::string& qualityName)
{
    const std::string name = ToLower(qualityName);
    return name == "low"      ? LowConfig
           : name == "medium" ? MediumConfig
           : name == "high"   ? HighConfig
           : name == "ultra"  ? UltraConfig
                              : UndefinedConfig;
}

// Changes the letters A to Z alone, whatever the locale, so the bytes of other UTF-8 characters
// stay as they are.
std::string PerformanceHelper::ToLower(std::string text)
{
    std::transform(text.begin(), text.end(), text.begin(),
                   [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter; });
    return text;
}
