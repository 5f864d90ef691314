/*
 * Splits the text at its commas and numbers the entries as the language numbers enumerators.
 */
#include "Engine/Data/NamedEnum.h"

#include <charconv>
#include <stdexcept>

std::vector<EnumName> ParseEnumNames(std::string_view text)
{
    const auto trim = [](std::string_view part)
    {
        const size_t start = part.find_first_not_of(" \t\n");
        const size_t end = part.find_last_not_of(" \t\n");
        return start == std::string_view::npos ? std::string_view() : part.substr(start, end - start + 1);
    };

    std::vector<EnumName> names;
    // Goes on from the last number given: "Sit = 1, Roll, Jump = 4" yields 1, 2 and 4.
    int next = 0;
    while (!text.empty())
    {
        const size_t comma = text.find(',');
        const std::string_view entry = text.substr(0, comma);
        text = comma == std::string_view::npos ? std::string_view() : text.substr(comma + 1);

        const size_t equals = entry.find('=');
        if (equals != std::string_view::npos)
        {
            const std::string_view value = trim(entry.substr(equals + 1));
            const char* end = value.data() + value.size();
            if (std::from_chars(value.data(), end, next).ptr != end)
                throw std::logic_error("Enum value '" + std::string(value) + "' is not a decimal number");
        }
        // Without an equals sign `equals` is npos, so the whole entry is the name. A blank entry
        // is skipped and uses up no number.
        if (const std::string_view name = trim(entry.substr(0, equals)); !name.empty())
            names.push_back({next++, std::string(name)});
    }
    return names;
}
