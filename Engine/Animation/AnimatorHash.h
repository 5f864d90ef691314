#pragma once

#include <cstdint>
#include <string_view>

// A stable number for the name of a parameter, state or tag: `constexpr int jumpHash = AnimatorHash("Jump");`
constexpr int AnimatorHash(std::string_view name)
{
    uint32_t hash = 2166136261u;
    for (const char c : name)
        hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    return static_cast<int>(hash & 0x7fffffff); // never negative, so that -1 can mean "not known yet"
}
