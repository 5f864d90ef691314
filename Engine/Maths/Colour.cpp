/*
 * Converts colours to and from hexadecimal text and blends the keys of a gradient.
 */
#include "Engine/Maths/Colour.h"

#include <charconv>
#include <fmt/core.h>

bool Colour::Parse(std::string_view text, Colour& colour)
{
    if (text.empty() || text[0] != '#' || (text.size() != 7 && text.size() != 9))
        return false;
    float channels[4] = {0.0f, 0.0f, 0.0f, 1.0f};
    for (size_t i = 1; i < text.size(); i += 2)
    {
        uint8_t value = 0;
        const char* end = text.data() + i + 2;
        // Both digits must be read: "1g" stops at the g and fails. The result is assigned only
        // after the loop, so a failure leaves it unchanged.
        if (std::from_chars(text.data() + i, end, value, 16).ptr != end)
            return false;
        channels[i / 2] = value / 255.0f;
    }
    colour = {channels[0], channels[1], channels[2], channels[3]};
    return true;
}

std::string Colour::ToText() const
{
    const auto byte = [](float channel) { return RoundToInt(Clamp01(channel) * 255.0f); };
    return fmt::format("#{:02x}{:02x}{:02x}{:02x}", byte(r), byte(g), byte(b), byte(a));
}

Colour Gradient::Evaluate(float time) const
{
    if (keys.empty())
        return Colour::White;
    if (time <= keys.front().time)
        return keys.front().colour;
    // Needs keys in order of time. Two keys at one time make a hard edge: that time itself gets
    // the first colour, later ones blend from the second.
    for (size_t i = 1; i < keys.size(); ++i)
        if (time <= keys[i].time)
            return Lerp(keys[i - 1].colour, keys[i].colour, InverseLerp(keys[i - 1].time, keys[i].time, time));
    return keys.back().colour;
}
