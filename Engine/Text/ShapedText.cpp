#include "Engine/Text/ShapedText.h"

#include "Engine/Text/Letterforms.h"

#include <fribidi.h>
#include <hb.h>
#include <linebreak.h>

#include <algorithm>
#include <cctype>
#include <numeric>

namespace
{
// Kept from text to text, so that a clock on the screen asks for no memory.
struct Workspace
{
    std::vector<Colour> colours;
    std::vector<FriBidiChar> characters;
    std::vector<FriBidiCharType> types;
    std::vector<FriBidiBracketType> brackets;
    std::vector<FriBidiLevel> levels;
    std::vector<char> breaks;
};
Workspace workspace;

std::string usualLetterforms;

hb_buffer_t* Buffer()
{
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_reset(buffer);
    return buffer;
}

bool IsSpace(char32_t character)
{
    return character == ' ' || character == '\n' || character == '\t' || character == 0x3000;
}

bool IsHiragana(char32_t character)
{
    return character >= U'ぁ' && character <= U'ゟ';
}

bool IsInWord(char32_t character)
{
    return (character >= U'ぁ' && character <= U'ヿ' && character != U'・') || character == U'々' ||
           (character >= 0x4E00 && character <= 0x9FFF) ||
           (character < 0x80 && std::isalnum(static_cast<int>(character)));
}

// Japanese has no spaces. Most words end in hiragana and begin with something else, except for a polite お or ご.
bool AreInOneWord(char32_t letter, char32_t next)
{
    const bool isBetweenWords =
        IsHiragana(letter) && letter != U'お' && letter != U'ご' && !IsHiragana(next) && next != U'ー';
    return IsInWord(letter) && IsInWord(next) && !isBetweenWords;
}

// Belongs to whatever stands before it.
bool IsNeutral(hb_script_t script)
{
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}
}

void SetUsualLetterforms(std::string language)
{
    usualLetterforms = std::move(language);
}

void ShapedText::Shape(std::string_view markup, const Font& font, bool isBold)
{
    letters.clear();
    pieces.clear();
    runs.clear();
    ReadMarkup(markup);
    const Font::Faces& faces = font.GetFaces(isBold);
    if (letters.empty() || faces.empty())
        return;
    ascent = faces[0]->Ascent();
    lineHeight = ascent + faces[0]->Descent();
    FindDirections();
    const std::string& language = font.Language().empty() ? usualLetterforms : font.Language();
    FindBreaks(language);
    ShapeRuns(faces, language);
}

void ShapedText::ReadMarkup(std::string_view markup)
{
    constexpr std::string_view opening = "<color=";
    constexpr std::string_view closing = "</color>";
    std::vector<Colour>& colours = workspace.colours;
    colours.clear();
    while (!markup.empty())
    {
        if (markup.starts_with(closing))
        {
            if (!colours.empty())
                colours.pop_back();
            markup.remove_prefix(closing.size());
            continue;
        }
        if (const size_t end = markup.find('>'); markup.starts_with(opening) && end != std::string_view::npos)
        {
            Colour colour;
            if (Colour::Parse(markup.substr(opening.size(), end - opening.size()), colour))
            {
                colours.push_back(colour);
                markup.remove_prefix(end + 1);
                continue;
            }
        }

        const size_t length = std::min(markup.find('<', 1), markup.size());
        hb_buffer_t* buffer = Buffer();
        hb_buffer_add_utf8(buffer, markup.data(), static_cast<int>(length), 0, static_cast<int>(length));
        unsigned count = 0;
        const hb_glyph_info_t* read = hb_buffer_get_glyph_infos(buffer, &count);
        for (unsigned i = 0; i < count; ++i)
            letters.push_back({read[i].codepoint, colours.empty() ? Colour::White : colours.back(), !colours.empty()});
        markup.remove_prefix(length);
    }
}

void ShapedText::FindDirections()
{
    constexpr FriBidiChar firstFromRight = 0x590; // the letters that run from right to left begin here
    auto& [colours, characters, types, brackets, levels, breaks] = workspace;
    characters.resize(letters.size());
    std::ranges::transform(letters, characters.begin(), &Letter::character);
    if (std::ranges::max(characters) < firstFromRight)
        return;
    types.resize(letters.size());
    brackets.resize(letters.size());
    levels.resize(letters.size());
    const int count = static_cast<int>(letters.size());
    fribidi_get_bidi_types(characters.data(), count, types.data());
    fribidi_get_bracket_types(characters.data(), count, types.data(), brackets.data());

    for (int first = 0; first < count;)
    {
        const auto next = std::find(characters.begin() + first, characters.end(), FriBidiChar('\n'));
        const int end = std::min(count, static_cast<int>(next - characters.begin()) + 1);
        FriBidiParType direction = FRIBIDI_PAR_ON;
        if (!fribidi_get_par_embedding_levels_ex(&types[first], &brackets[first], end - first, &direction,
                                                 &levels[first]))
            std::fill(levels.begin() + first, levels.begin() + end, FriBidiLevel(0));
        first = end;
    }
    for (int i = 0; i < count; ++i)
        letters[i].level = levels[i];
}

void ShapedText::FindBreaks(const std::string& language)
{
    [[maybe_unused]] static const bool isReady = (init_linebreak(), true);
    std::vector<FriBidiChar>& characters = workspace.characters; // as FindDirections left them
    constexpr auto isKorean = [](FriBidiChar character) { return character >= 0xAC00 && character <= 0xD7A3; };
    std::ranges::replace_if(characters, isKorean, 'x'); // breaks at spaces, as words of Latin letters do
    workspace.breaks.resize(characters.size());
    set_linebreaks_utf32(characters.data(), characters.size(), language.c_str(), workspace.breaks.data());
    for (size_t i = 0; i < letters.size(); ++i)
        letters[i].breakAfter = workspace.breaks[i];

    if (std::ranges::any_of(characters, IsHiragana))
        for (size_t i = 0; i + 1 < letters.size(); ++i)
            if (AreInOneWord(characters[i], characters[i + 1]))
                letters[i].breakAfter = LINEBREAK_NOBREAK;
}

void ShapedText::ShapeRuns(const Font::Faces& faces, const std::string& language)
{
    hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
    int first = 0;
    const FontFace* face = nullptr;
    hb_script_t script = HB_SCRIPT_COMMON;
    for (int i = 0; i < static_cast<int>(letters.size()); ++i)
    {
        const char32_t character = letters[i].character;
        const hb_script_t ownScript = hb_unicode_script(unicode, character);
        const bool goesOn = IsNeutral(ownScript) && face && (face->Has(character) || character < ' ');
        const FontFace* ownFace = face;
        if (!goesOn)
        {
            const auto knows = [=](const FontFace* other) { return other->Has(character); };
            const auto known = std::ranges::find_if(faces, knows);
            ownFace = known == faces.end() ? faces[0] : *known;
        }
        const bool changesScript = !IsNeutral(ownScript) && script != HB_SCRIPT_COMMON && ownScript != script;
        if (i > first && (ownFace != face || changesScript || letters[i].level != letters[i - 1].level))
        {
            ShapeRun(*face, script, first, i, language);
            first = i;
            script = HB_SCRIPT_COMMON;
        }
        face = ownFace;
        if (!IsNeutral(ownScript))
            script = ownScript;
    }
    ShapeRun(*face, script, first, static_cast<int>(letters.size()), language);
}

void ShapedText::ShapeRun(const FontFace& face, uint32_t script, int first, int end, const std::string& language)
{
    hb_buffer_t* buffer = Buffer();
    for (int i = first; i < end; ++i)
        hb_buffer_add(buffer, letters[i].character < ' ' ? ' ' : letters[i].character, i);
    hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_set_direction(buffer, letters[first].level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, static_cast<hb_script_t>(script));
    hb_buffer_set_language(buffer, hb_language_from_string(language.empty() ? "en" : language.c_str(), -1));
    hb_shape(face.Shaper(), buffer, nullptr, 0);

    int unitsPerEm = 0;
    hb_font_get_scale(face.Shaper(), &unitsPerEm, nullptr);
    const float unit = 1.0f / static_cast<float>(unitsPerEm);
    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
    const int firstPiece = static_cast<int>(pieces.size());
    for (unsigned i = 0; i < count; ++i)
    {
        const int letter = static_cast<int>(infos[i].cluster);
        const float advance = letters[letter].character == '\n' ? 0.0f : positions[i].x_advance * unit;
        letters[letter].advance += advance;
        pieces.push_back(
            {&face, infos[i].codepoint, letter, advance, {positions[i].x_offset * unit, positions[i].y_offset * unit}});
    }
    runs.push_back({first, end, firstPiece, static_cast<int>(pieces.size()), letters[first].level});
}

Vector2 ShapedText::Arrange(float width, bool wraps, float spaceBefore)
{
    glyphs.clear();
    Vector2 size;
    const int count = static_cast<int>(letters.size());
    for (int first = 0; first < count;)
    {
        const int next = EndOfLine(first, wraps ? width : INFINITY);
        int end = next;
        while (end > first && IsSpace(letters[end - 1].character))
            --end;
        const float lineWidth = WidthOf(first, end);
        const float left = std::isfinite(width) ? (width - lineWidth) * spaceBefore : 0.0f;
        PlaceLine(first, end, {left, -size.y - ascent});
        size = {std::max(size.x, lineWidth), size.y + lineHeight};
        first = next;
    }
    if (count > 0 && letters.back().character == '\n')
        size.y += lineHeight;
    return size;
}

// The first letter of the next line.
int ShapedText::EndOfLine(int first, float width) const
{
    const int count = static_cast<int>(letters.size());
    int lastBreak = first;
    float sum = 0.0f;
    for (int i = first; i < count; ++i)
    {
        sum += letters[i].advance;
        if (sum > width && !IsSpace(letters[i].character) && i > first)
        {
            if (lastBreak > first)
                return lastBreak;
            while (i > first + 1 && letters[i].advance == 0.0f) // drawn as one with the letter before
                --i;
            return i;
        }
        if (letters[i].character == '\n')
            return i + 1;
        if (letters[i].breakAfter == LINEBREAK_ALLOWBREAK)
            lastBreak = i + 1;
    }
    return count;
}

float ShapedText::WidthOf(int first, int end) const
{
    return std::accumulate(letters.begin() + first, letters.begin() + end, 0.0f,
                           [](float sum, const Letter& letter) { return sum + letter.advance; });
}

void ShapedText::PlaceLine(int first, int end, Vector2 pen)
{
    line.clear();
    int8_t highest = 0;
    for (const Run& run : runs)
        if (run.firstLetter < end && run.endLetter > first)
        {
            line.push_back(&run);
            highest = std::max(highest, run.level);
        }

    // What runs from right to left is turned around, the innermost part first.
    for (int8_t level = highest; level > 0; --level)
        for (auto begin = line.begin(); begin != line.end();)
        {
            begin = std::find_if(begin, line.end(), [=](const Run* run) { return run->level >= level; });
            const auto stop = std::find_if(begin, line.end(), [=](const Run* run) { return run->level < level; });
            std::reverse(begin, stop);
            begin = stop;
        }

    for (const Run* run : line)
        for (int i = run->firstPiece; i < run->endPiece; ++i)
        {
            const Piece& piece = pieces[i];
            if (piece.letter < first || piece.letter >= end)
                continue;
            const Letter& letter = letters[piece.letter];
            glyphs.push_back({piece.face, piece.index, pen + piece.offset, letter.colour, letter.hasColour});
            pen.x += piece.advance;
        }
}
