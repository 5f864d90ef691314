#include "Common/Texts/Texts.h"

#include "Engine/Device/Device.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace
{
char ToLower(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

// With at most so many decimals, and none that say nothing.
std::string Shorten(double number, int decimals)
{
    std::string text = fmt::format("{:.{}f}", number, decimals);
    text.erase(text.find_last_not_of('0') + 1);
    if (text.back() == '.')
        text.pop_back();
    std::replace(text.begin(), text.end(), '.', Device::Facts().decimalSign);
    return text;
}
}

std::string FormatNumber(int number)
{
    if (number < 10'000)
        return std::to_string(number);
    const bool isMillions = number >= 1'000'000;
    const int unit = isMillions ? 1'000'000 : 1000;
    return Shorten(static_cast<double>(number) / unit, number >= 100 * unit ? 1 : 2) + (isMillions ? "M" : "K");
}

std::string FormatExactly(float number)
{
    std::string text = fmt::format("{}", number);
    std::replace(text.begin(), text.end(), '.', Device::Facts().decimalSign);
    return text;
}

std::string FormatMetres(int metres)
{
    return std::to_string(metres) + " M";
}

std::string FillPlaces(std::string_view format, std::span<const std::string> arguments)
{
    std::string result;
    while (!format.empty())
    {
        const bool isPlace = format.size() >= 3 && format[0] == '{' && format[2] == '}';
        const size_t index = isPlace ? static_cast<size_t>(format[1] - '0') : arguments.size();
        if (index < arguments.size())
            result += arguments[index];
        else
            result += format[0];
        format.remove_prefix(index < arguments.size() ? 3 : 1);
    }
    return result;
}

bool ContainsWord(std::string_view text, std::string_view word)
{
    const auto isSame = [](char a, char b) { return ToLower(a) == ToLower(b); };
    return word.empty() || std::search(text.begin(), text.end(), word.begin(), word.end(), isSame) != text.end();
}

bool ContainsWords(std::string_view text, std::span<const std::string> words)
{
    return !words.empty() &&
           std::all_of(words.begin(), words.end(), [&](auto& word) { return ContainsWord(text, word); });
}

bool ContainsAnyWords(std::string_view text, std::span<const std::string> words)
{
    return std::any_of(words.begin(), words.end(), [&](auto& word) { return ContainsWord(text, word); });
}

std::string_view GetTail(std::string_view text, int length)
{
    size_t start = text.size();
    while (start > 0 && length > 0)
    {
        --start;
        const bool isFirstByte = (static_cast<unsigned char>(text[start]) & 0xC0) != 0x80;
        length -= isFirstByte;
    }
    return text.substr(start);
}

bool IsIPv4(std::string_view text, std::string& address)
{
    std::string digits(text);
    std::erase(digits, '\n');
    address.clear();

    std::string result;
    const char* next = digits.data();
    const char* end = next + digits.size();
    for (int i = 0; i < 4; ++i)
    {
        uint8_t part = 0;
        const auto [stop, error] = std::from_chars(next, end, part);
        if (error != std::errc() || (i < 3 ? stop == end || *stop != '.' : stop != end))
            return false;
        result += (i > 0 ? "." : "") + std::to_string(part);
        next = stop + 1;
    }
    address = result;
    return true;
}
