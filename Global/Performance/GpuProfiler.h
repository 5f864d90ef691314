#pragma once

#include <string>
#include <vector>

class Fields;

struct GpuProfileItem
{
    std::string Title;
    std::string Quality;
    std::vector<std::string> Rules; // all must hold

    void Describe(Fields& fields);
};

// A data file that gives levels of quality to devices by the names of their chips. The first that fits counts.
struct GPUProfiles
{
    std::vector<GpuProfileItem> Profiles;

    void Describe(Fields& fields);
};

class GpuProfiler
{
public:
    // Before a text that the name of the graphics device or of the processor must contain, in any case.
    static constexpr const char* GpuRulePrefix = "GPU$$";
    static constexpr const char* CpuRulePrefix = "CPU$$";

    explicit GpuProfiler(std::string profileJson) : profileJson(std::move(profileJson)) {}

    // PerformanceHelper::UndefinedConfig for unknown chips and without a usable table.
    int GetProfile(const std::string& gpu, const std::string& chipset) const;

private:
    static bool IsMatch(const GpuProfileItem& profile, const std::string& gpu, const std::string& chipset);

    std::string profileJson; // the file's name
};
