#pragma once

#include "Engine/Maths/Colour.h"
#include "Engine/Maths/Vector.h"
#include "Engine/Text/Font.h"

#include <string_view>
#include <vector>

// Words turned into glyphs: letters joined, mirrored and put in the order in which the language writes them. All sizes
// are fractions of the font size, so that one text can be arranged for several.
class ShapedText
{
public:
    // Parts may have a colour of their own: "Level <color=#ffcc00ff>12</color>".
    void Shape(std::string_view markup, const Font& font, bool isBold);

    // Puts the lines below each other. Where it wraps, none is longer than this width, except for single letters.
    // `spaceBefore` is how much of a line's free width lies on its left. Returns the size that it takes.
    Vector2 Arrange(float width, bool wraps, float spaceBefore);

    struct Glyph
    {
        const FontFace* face;
        uint32_t index;
        Vector2 position; // of the pen, from the upper left corner with y going up
        Colour colour;    // white unless the text names one
        bool hasColour;
    };
    const std::vector<Glyph>& Glyphs() const { return glyphs; }

private:
    struct Letter // a character of the text
    {
        char32_t character;
        Colour colour;
        bool hasColour;
        int8_t level; // odd ones run from right to left
        char breakAfter;
        float advance; // of the glyphs that begin here
    };
    struct Piece // a glyph without its place
    {
        const FontFace* face;
        uint32_t index;
        int letter;
        float advance;
        Vector2 offset;
    };
    struct Run // letters of one direction, script and face
    {
        int firstLetter;
        int endLetter;
        int firstPiece;
        int endPiece;
        int8_t level;
    };

    void ReadMarkup(std::string_view markup);
    void FindDirections();
    void FindBreaks(const std::string& language);
    void ShapeRuns(const Font::Faces& faces, const std::string& language);
    void ShapeRun(const FontFace& face, uint32_t script, int first, int end, const std::string& language);
    int EndOfLine(int first, float width) const;
    float WidthOf(int first, int end) const;
    void PlaceLine(int first, int end, Vector2 pen);

    std::vector<Letter> letters;
    std::vector<Piece> pieces;
    std::vector<Run> runs;
    std::vector<const Run*> line; // of the line that is being placed, from left to right
    std::vector<Glyph> glyphs;
    float ascent = 1.0f;
    float lineHeight = 1.3f;
};
