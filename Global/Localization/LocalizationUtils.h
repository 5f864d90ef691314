#pragma once

#include <string_view>
#include <vector>

namespace LocalizationUtils
{
// Appends the pieces between the "~" signs; empty ones are left out, and those of spaces only when asked.
void SpliTextOnKeys(std::string_view text, std::vector<std::string_view>& result, bool exceptWhiteSpaces);

// Nothing but spaces, or nothing at all.
bool StringIsWhiteSpaces(std::string_view text);
}
