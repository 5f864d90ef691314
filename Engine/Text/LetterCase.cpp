#include "Engine/Text/LetterCase.h"

#include <fribidi.h>

#include <clocale>
#include <cwctype>
#include <vector>

static bool isTurkish = false;

void SetTurkishCapitals(bool newIsTurkish)
{
    isTurkish = newIsTurkish;
}

static FriBidiChar Capital(FriBidiChar letter)
{
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    if (letter == U'ß')
        return U'ẞ'; // towupper leaves it small
    return isTurkish && letter == 'i' ? U'İ' : towupper_l(static_cast<wint_t>(letter), unicode);
}

std::string ToUpperCase(std::string_view text)
{
    std::vector<FriBidiChar> letters(text.size() + 1);
    const int count =
        fribidi_charset_to_unicode(FRIBIDI_CHAR_SET_UTF8, text.data(), static_cast<int>(text.size()), letters.data());
    for (int i = 0; i < count; ++i)
        letters[i] = Capital(letters[i]);
    std::string result(static_cast<size_t>(count) * 4 + 1, '\0');
    result.resize(fribidi_unicode_to_charset(FRIBIDI_CHAR_SET_UTF8, letters.data(), count, result.data()));
    return result;
}
