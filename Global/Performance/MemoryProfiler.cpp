/*
 * Picks a quality level by the amount of memory in megabytes. GetProfile reads the table at each
 * call, sorts it and takes the highest entry that the device reaches; a missing, unreadable or
 * empty table gives UndefinedConfig.
 */
#include "Global/Performance/MemoryProfiler.h"

#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Global/Performance/PerformanceHelper.h"

#include <algorithm>

void MemoryProfileItem::Describe(Fields& fields)
{
    fields("Quality", Quality)("Memory", Memory);
}

void MemoryProfile::Describe(Fields& fields)
{
    fields("Profiles", Profiles);
}

int MemoryProfiler::GetProfile(int memorySize) const
{
    Log::Info("Detected Memory Size: {} MB", memorySize);
    if (memoryProfileJson.empty())
    {
        Log::Warning("Memory profile JSON is not assigned.");
        return PerformanceHelper::UndefinedConfig;
    }
    std::vector<MemoryProfileItem> profiles;
    try
    {
        profiles = ReadRecord<MemoryProfile>(memoryProfileJson).Profiles;
    }
    catch (const std::exception& error)
    {
        Log::Error("Failed to parse memory profile JSON: {}", error.what());
        return PerformanceHelper::UndefinedConfig;
    }
    if (profiles.empty())
    {
        Log::Warning("No memory profiles found in JSON.");
        return PerformanceHelper::UndefinedConfig;
    }

    // The loop below keeps the last entry that fits, so it needs ascending order. Among equal
    // sizes the one later in the file wins.
    std::stable_sort(profiles.begin(), profiles.end(),
                     [](const auto& a, const auto& b) { return a.Memory < b.Memory; });
    // A device below every entry gets the smallest one. With entries of 2000, 4000 and 6000, a
    // size of 5000 selects 4000, and 1000 selects 2000.
    const MemoryProfileItem* selected = &profiles.front();
    for (const MemoryProfileItem& profile : profiles)
        if (profile.Memory <= memorySize)
            selected = &profile;
    Log::Info("Selected Memory Profile: {} for {} MB", selected->Quality, selected->Memory);
    return PerformanceHelper::ConvertQualityNameToIndex(selected->Quality);
}
