#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/Routine.h"

#include <string>

class BenchmarkRunner;
class IConsentManager;

// Measures the device at the very first start, then asks for consent. What it finds lies in the key-value store, since
// the preferences aren't there yet.
class QualityBenchmark final : public Component
{
public:
    static constexpr const char* ConfigByBenchmarkKey = "ConfigByBenchmarkKey";
    static constexpr const char* BenchmarkCompletedKey = "BenchmarkCompletedKey";
    static constexpr const char* QualityConfigLimitKey = "QualityConfigLimitKey"; // the highest level of this device

    void Started() override;

    void Describe(Fields& fields) override;

private:
    Routine Run();
    Routine DetectQualityConfig();
    Routine SetQualityWithBenchmark(int quality);

    static bool IsQualitySupportedByHardware(int index);
    static void SetQuality(int index);
    static void SetQualityLimit(int index);
    static std::string GetChipsetName();
    static void PrintSystemInfo();

    // Set by designers
    std::string memoryProfileJson; // data files
    std::string gpuProfileJson;
    Ref<IConsentManager> consentManager;
    Ref<BenchmarkRunner> benchmark;
};
