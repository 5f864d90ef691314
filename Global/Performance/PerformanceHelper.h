#pragma once

#include <string>

// What decides about the level of quality of a device.
namespace PerformanceHelper
{
constexpr int UndefinedConfig = -1;
constexpr int LowConfig = 0;
constexpr int MediumConfig = 1;
constexpr int HighConfig = 2;
constexpr int UltraConfig = 3;

bool IsStandalone();
bool IsAndroid();
bool IsiOS();
bool IsInstancingSupported();

// "low" to "ultra" in any case; UndefinedConfig for other names.
int ConvertQualityNameToIndex(const std::string& qualityName);

std::string ToLower(std::string text);
}
