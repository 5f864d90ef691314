#pragma once

#include <string>
#include <string_view>

// In capital letters, for all scripts that have them. The text is UTF-8.
std::string ToUpperCase(std::string_view text);

// In Turkish the capital of i is İ; I is that of ı.
void SetTurkishCapitals(bool isTurkish);
