#pragma once

#include <span>
#include <string>
#include <string_view>

// A count in few characters, as players see it: 9999, 12.34K, 1.23M, 987.7M. The decimal sign is the device's.
std::string FormatNumber(int number);

// With all its digits and no others. The decimal sign is the device's.
std::string FormatExactly(float number);

// How far away something is, as marks tell it: 14 M.
std::string FormatMetres(int metres);

// Puts arguments in the places of "{0}", "{1}", ... Any other text between braces stays.
std::string FillPlaces(std::string_view format, std::span<const std::string> arguments);

// The case of Latin letters doesn't matter. An empty word is in every text; no words are in none.
bool ContainsWord(std::string_view text, std::string_view word);
bool ContainsWords(std::string_view text, std::span<const std::string> words);
bool ContainsAnyWords(std::string_view text, std::span<const std::string> words);

// The last characters of a text, or all when there are fewer.
std::string_view GetTail(std::string_view text, int length);

// Whether a text, apart from line ends, is an address such as "192.168.0.1"; it is then set, without leading zeros.
bool IsIPv4(std::string_view text, std::string& address);
