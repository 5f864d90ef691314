#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The keys of all content, by what they name, as in Content/Keys.json. The running game only compares keys; these lists
// say which ones there are, for whoever writes data files or checks them.
namespace SelectiveStringTagsContainer
{
using Keys = std::vector<std::string>;

inline constexpr std::string_view DefaultCurrency = "Currency/Money";
inline constexpr std::string_view Gems = "Currency/Gems";
inline constexpr std::string_view SkillPoints = "Currency/SkillPoints";
inline constexpr std::string_view Level = "Currency/Level"; // counted like a currency, but in no list

// Fails when there is no such category.
const Keys& Of(std::string_view category);

const std::map<std::string, Keys, std::less<>>& All();
}
