#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>

// A level of a skill is an item of its own, such as "Stat/MaxHP/lvl3".
namespace SkillNames
{
inline constexpr std::string_view LevelPrefix = "lvl";

inline std::string OfLevel(std::string_view skill, int level)
{
    return std::string(skill) + "/" + std::string(LevelPrefix) + std::to_string(level);
}

// None for items that are no level of a skill. What is no number counts as 0.
inline std::optional<int> LevelOf(std::string_view item)
{
    const std::string_view last = item.substr(item.rfind('/') + 1);
    if (!last.starts_with(LevelPrefix))
        return std::nullopt;
    const std::string_view digits = last.substr(LevelPrefix.size());
    int level = 0;
    const auto end = std::from_chars(digits.data(), digits.data() + digits.size(), level).ptr;
    return end == digits.data() + digits.size() ? level : 0;
}
}
