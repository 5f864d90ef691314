/*
 * Cuts a text at its tildes into keys, given back as views into that text, which must outlive
 * them.
 */
#include "Global/Localization/LocalizationUtils.h"

#include <ranges>

// Adds to result without clearing it, so a caller that reuses a vector empties it first.
void LocalizationUtils::SpliTextOnKeys(std::string_view text, std::vector<std::string_view>& result,
                                       bool exceptWhiteSpaces)
{
    for (const auto range : text | std::views::split('~'))
    {
        const std::string_view piece(range.begin(), range.end());
        if (!piece.empty() && !(exceptWhiteSpaces && StringIsWhiteSpaces(piece)))
            result.push_back(piece);
    }
}

// An empty text counts as well, but a tab does not.
bool LocalizationUtils::StringIsWhiteSpaces(std::string_view text)
{
    return text.find_first_not_of(' ') == std::string_view::npos;
}
