/*
 * Looks up a quality level by the names of the graphics chip and the chipset. GetProfile reads the
 * table anew at each call, lowers the case of both names and asks IsMatch about each profile in
 * file order.
 */
#include "Global/Performance/GpuProfiler.h"

#include "Engine/Data/Fields.h"
#include "Engine/Log/Log.h"
#include "Global/Performance/PerformanceHelper.h"

using PerformanceHelper::ToLower;

void GpuProfileItem::Describe(Fields& fields)
{
    fields("Title", Title)("Quality", Quality)("Rules", Rules);
}

void GPUProfiles::Describe(Fields& fields)
{
    fields("Profiles", Profiles);
}

int GpuProfiler::GetProfile(const std::string& gpu, const std::string& chipset) const
{
    if (profileJson.empty())
    {
        Log::Warning("Profile JSON is not assigned.");
        return PerformanceHelper::UndefinedConfig;
    }
    GPUProfiles table;
    try
    {
        table = ReadRecord<GPUProfiles>(profileJson);
    }
    catch (const std::exception& error)
    {
        Log::Error("Failed to parse profile JSON: {}", error.what());
        return PerformanceHelper::UndefinedConfig;
    }
    if (table.Profiles.empty())
        Log::Warning("No Profiles found in JSON.");
    for (const GpuProfileItem& profile : table.Profiles)
        if (IsMatch(profile, ToLower(gpu), ToLower(chipset)))
        {
            Log::Info("Selected GPU Profile: {} for {}", profile.Quality, profile.Title);
            // The first match decides even if its quality name is unknown; that gives
            // UndefinedConfig, and later profiles are not tried.
            return PerformanceHelper::ConvertQualityNameToIndex(profile.Quality);
        }
    return PerformanceHelper::UndefinedConfig;
}

// Expects both names in lower case already. A rule "GPU$$Chip 7" holds for the graphics name "some
// chip 730". Rules with neither prefix are passed over, and a profile without a prefixed rule
// matches nothing, so an empty rule list doesn't catch every device.
bool GpuProfiler::IsMatch(const GpuProfileItem& profile, const std::string& gpu, const std::string& chipset)
{
    bool hasRule = false;
    for (const std::string& text : profile.Rules)
    {
        const std::string rule = ToLower(text);
        for (const auto& [prefix, name] : {std::pair(GpuRulePrefix, &gpu), std::pair(CpuRulePrefix, &chipset)})
        {
            const std::string start = ToLower(prefix);
            if (!rule.starts_with(start))
                continue;
            hasRule = true;
            if (name->find(rule.substr(start.size())) == std::string::npos)
                return false;
        }
    }
    return hasRule;
}
