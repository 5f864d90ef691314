#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

struct EnumName
{
    int value;
    std::string name;
};

// Reads the text between the braces of an enum, with decimal values only.
std::vector<EnumName> ParseEnumNames(std::string_view text);

// An enum whose names are known at run time, for data files and stored values:
//
//     NAMED_ENUM(SceneType, Menu = 0, Shop = 10, Mission = 20)
//
// At namespace scope; NAMED_MEMBER_ENUM does the same inside a class.
#define NAMED_ENUM(type, ...)                                                                                          \
    enum class type : int                                                                                              \
    {                                                                                                                  \
        __VA_ARGS__                                                                                                    \
    };                                                                                                                 \
    inline std::span<const EnumName> NamesOf(type)                                                                     \
    {                                                                                                                  \
        static const std::vector<EnumName> names = ParseEnumNames(#__VA_ARGS__);                                       \
        return names;                                                                                                  \
    }

#define NAMED_MEMBER_ENUM(type, ...)                                                                                   \
    enum class type : int                                                                                              \
    {                                                                                                                  \
        __VA_ARGS__                                                                                                    \
    };                                                                                                                 \
    friend std::span<const EnumName> NamesOf(type)                                                                     \
    {                                                                                                                  \
        static const std::vector<EnumName> names = ParseEnumNames(#__VA_ARGS__);                                       \
        return names;                                                                                                  \
    }

// Any of the values of an enum, whose numbers are bits.
template <class E>
struct Flags
{
    int bits = 0;

    bool Has(E value) const { return bits & static_cast<int>(value); }
    bool operator==(const Flags&) const = default;
};

template <class E>
concept NamedEnum = requires(E value)
{
    NamesOf(value);
};

// The name of a value; its number when it has none.
template <NamedEnum E>
std::string ToText(E value)
{
    for (const EnumName& entry : NamesOf(value))
        if (entry.value == static_cast<int>(value))
            return entry.name;
    return std::to_string(static_cast<int>(value));
}

// False and unchanged when there is no such name.
template <NamedEnum E>
bool FromText(std::string_view text, E& value)
{
    for (const EnumName& entry : NamesOf(value))
        if (entry.name == text)
        {
            value = static_cast<E>(entry.value);
            return true;
        }
    return false;
}
