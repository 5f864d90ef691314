#include "Global/RemoteConfig/RemoteConfigParameter.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace
{
std::string_view Trimmed(std::string_view text)
{
    const size_t start = std::min(text.find_first_not_of(" \t\r\n"), text.size());
    return text.substr(start, text.find_last_not_of(" \t\r\n") + 1 - start);
}

template <class Number>
bool ParseValue(std::string_view text, Number& value)
{
    Number number{};
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || stop != text.data() + text.size())
        return false;
    value = number;
    return true;
}

// Some operators write a decimal comma.
bool ParseValue(std::string_view text, double& value)
{
    std::string number(text);
    std::ranges::replace(number, ',', '.');
    return ParseValue<double>(number, value);
}

bool ParseValue(std::string_view text, bool& value)
{
    std::string word(text);
    std::ranges::transform(word, word.begin(), [](unsigned char c) { return std::tolower(c); });
    const bool isTrue = word == "true" || word == "1";
    if (!isTrue && word != "false" && word != "0")
        return false;
    value = isTrue;
    return true;
}
}

std::vector<RemoteConfigParameter> RemoteConfigParameter::Defaults()
{
    using Name = RemoteConfigParameterName;
    constexpr int64_t notSet = -1;
    return {
        {Name::AudienceName, std::string()},
        {Name::AudienceNumber, notSet},
        {Name::RewardAdsTime, notSet},       // seconds between rewarded adverts
        {Name::InterstitialAdsTime, notSet}, // seconds between full-screen adverts
        {Name::GameplayStatusUpdateTime, int64_t{180}},
        {Name::MediumQualityFPSThreshold, 35.5},
        {Name::HighQualityFPSThreshold, 40.5},
        {Name::UltraQualityFPSThreshold, 55.5},
        {Name::ApplyResolutionScale, false},
        {Name::EnableAnalytics, true},
        {Name::EnableCurrentTracking, true},
        {Name::EnableTotalTracking, false},
        {Name::EnableFSAfterDeath, false},
        {Name::TimeServiceAccessToken, std::string()},
        {Name::EnableDontDie, true},
    };
}

std::string_view RemoteConfigParameter::TypeText() const
{
    constexpr std::string_view texts[] = {"a text", "a whole number", "a number", "true or false"};
    return texts[value.index()];
}

std::string RemoteConfigParameter::ValueText() const
{
    return std::visit([](const auto& held) { return fmt::format("{}", held); }, value);
}

bool RemoteConfigParameter::Parse(std::string_view text)
{
    if (auto* held = std::get_if<std::string>(&value))
        return *held = text, true;
    text = Trimmed(text);
    if (auto* held = std::get_if<int64_t>(&value))
        return ParseValue(text, *held);
    if (auto* held = std::get_if<double>(&value))
        return ParseValue(text, *held);
    return ParseValue(text, std::get<bool>(value));
}
