#pragma once

#include <string>
#include <vector>

class Fields;

struct MemoryProfileItem
{
    std::string Quality;
    int Memory = 0; // megabytes

    void Describe(Fields& fields);
};

// A data file that gives a level of quality to devices with at least so much memory.
struct MemoryProfile
{
    std::vector<MemoryProfileItem> Profiles;

    void Describe(Fields& fields);
};

class MemoryProfiler
{
public:
    explicit MemoryProfiler(std::string memoryProfileJson) : memoryProfileJson(std::move(memoryProfileJson)) {}

    // PerformanceHelper::UndefinedConfig without a usable table.
    int GetProfile(int memorySize) const;

private:
    std::string memoryProfileJson; // the file's name
};
