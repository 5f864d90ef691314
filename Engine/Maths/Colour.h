/*
 * A colour of four float channels, and a gradient that blends such colours over time. Channels are
 * not clamped here; ToText does that when it makes bytes.
 */
#pragma once

#include "Engine/Maths/Scalar.h"

#include <string>
#include <string_view>
#include <vector>

struct Colour
{
    float r = 1.0f;
    float g = 1.0f;
    float b = 1.0f;
    float a = 1.0f;

    static const Colour White;
    static const Colour Black;
    static const Colour Clear;

    bool operator==(const Colour&) const = default;

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    // "#rrggbb" or "#rrggbbaa"; false and unchanged for anything else.
    static bool Parse(std::string_view text, Colour& colour);

    // "#rrggbbaa"
    std::string ToText() const;
};

// Colour is incomplete inside its own body, so the constants are only declared there and get their
// values here.
inline constexpr Colour Colour::White{1.0f, 1.0f, 1.0f, 1.0f};
inline constexpr Colour Colour::Black{0.0f, 0.0f, 0.0f, 1.0f};
inline constexpr Colour Colour::Clear{0.0f, 0.0f, 0.0f, 0.0f};

// Tints channel by channel, alpha included: White changes nothing, and two alphas of 0.5 give
// 0.25.
constexpr Colour operator*(const Colour& a, const Colour& b)
{
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

constexpr Colour Lerp(const Colour& from, const Colour& to, float t)
{
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

// Colours along 0..1, blended between their places.
struct Gradient
{
    struct Key
    {
        float time = 0.0f;
        Colour colour;
    };
    // Must be ordered by time, since Evaluate takes the first key that is not earlier; nothing
    // here sorts them.
    std::vector<Key> keys;

    Colour Evaluate(float time) const;
};
