#pragma once

#include <string_view>

// The name of a type as its source spells it.
template <class T>
constexpr std::string_view TypeName()
{
    constexpr std::string_view function = __PRETTY_FUNCTION__;
    constexpr std::string_view mark = "T = ";
    constexpr size_t start = function.find(mark) + mark.size();
    return function.substr(start, function.find_first_of(";]", start) - start);
}
