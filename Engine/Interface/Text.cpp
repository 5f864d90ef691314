/*
 * Shapes words into glyphs, arranges them in lines and draws them as rectangles from the Atlas.
 * Shaping is done when first needed and kept until WordsChanged drops it. Draw lets FittingSize
 * arrange the glyphs, then DrawLetters reads them from the same shared ShapedText, so that order
 * matters.
 */
#include "Engine/Interface/Text.h"

#include "Engine/Interface/Atlas.h"
#include "Engine/Interface/ReadingOrder.h"

static const ComponentClass<Text> componentClass{"Text"};

void Text::Describe(Fields& fields)
{
    fields("text", text)("font", font)("size", size)("bold", bold);
    fields("alignment", alignment)("wrap", wrap)("shrink", shrink)("outline", outline)("shadow", shadow);
    Graphic::Describe(fields);
}

void Text::SetText(std::string newText)
{
    if (text == newText)
        return;
    text = std::move(newText);
    WordsChanged();
}

void Text::SetFont(Font* newFont)
{
    if (font == newFont)
        return;
    font = newFont;
    WordsChanged();
}

void Text::WordsChanged()
{
    isShaped = false;
    Changed();
    GetRect().ContentChanged();
}

void Text::SetFontSize(float newSize)
{
    if (size == newSize)
        return;
    // The glyphs stay shaped, because their positions are in units of the font size; only the room
    // they take changes.
    size = newSize;
    Changed();
    GetRect().ContentChanged();
}

void Text::SetAlignment(Alignment newAlignment)
{
    if (alignment == newAlignment)
        return;
    alignment = newAlignment;
    Changed();
}

ShapedText& Text::Shape() const
{
    if (!isShaped)
        shaped.Shape(text, font ? *font : Font::Standard(), bold);
    isShaped = true;
    return shaped;
}

Vector2 Text::PreferredSize(float width) const
{
    // Widths go in and sizes come out in units of the font size. This rearranges the shared
    // glyphs, so Draw cannot rely on an earlier arrangement.
    return Shape().Arrange(width / size, wrap, 0.0f) * size;
}

// Arranges the words for the largest size that fits.
float Text::FittingSize(Vector2 room, Vector2& taken) const
{
    constexpr float smallest = 0.5f;
    constexpr float step = 0.92f;
    ShapedText& words = Shape();
    const float before = SpaceBefore(alignment).x;
    // The share of free room before a line is turned round in mirrored reading order: 0 becomes 1,
    // and a half stays.
    const float free = ReadingOrder::IsMirrored(Object()) ? 1.0f - before : before;
    for (float fitting = size;; fitting *= step)
    {
        taken = words.Arrange(room.x / fitting, wrap, free) * fitting;
        const bool fits = taken.x <= room.x + 0.5f && taken.y <= room.y + 0.5f;
        // Ends before a step would go below half the size. From 36 the sizes are 33.1, 30.5 and so
        // on to about 18.5, which is returned even if the words still do not fit.
        if (fits || !shrink || fitting * step < size * smallest)
            return fitting;
    }
}

void Text::Draw(GraphicMesh& mesh, float scale)
{
    const Rect rect = GetRect().LocalRect();
    Vector2 taken;
    const float fitting = FittingSize(rect.Size(), taken);

    const Vector2 corner{rect.x, rect.Top() - (rect.height - taken.y) * SpaceBefore(alignment).y};
    const float alpha = GetColour().a;
    // A twentieth of the letter size in whole pixels, at least one, turned back into canvas units:
    // size 36 at scale 2 gives 4 pixels, or 2 units.
    const float edge = std::max(1.0f, std::round(fitting * scale * 0.05f)) / scale;
    // Shadow and outline come first, so that the letters lie on top. Both fade with the alpha of
    // the text.
    if (shadow.a > 0.0f)
    {
        const Colour colour = shadow.WithAlpha(shadow.a * alpha);
        DrawLetters(mesh, scale, fitting, corner + Vector2{0.0f, -2.0f * edge}, &colour);
    }
    if (outline.a > 0.0f)
    {
        const Colour colour = outline.WithAlpha(outline.a * alpha);
        for (const Vector2 side : {Vector2{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}})
            DrawLetters(mesh, scale, fitting, corner + side * edge, &colour);
    }
    DrawLetters(mesh, scale, fitting, corner, nullptr);
}

// In one colour, or in that of the text and of its parts.
void Text::DrawLetters(GraphicMesh& mesh, float scale, float fitting, Vector2 corner, const Colour* colour) const
{
    // They are drawn for the pixels that they will cover and stand on whole ones.
    const int pixelSize = std::max(1, RoundToInt(fitting * scale));
    const float pixel = 1.0f / scale;
    const auto snap = [=](float value) { return std::round(value * scale) * pixel; };
    for (const ShapedText::Glyph& glyph : shaped.Glyphs())
    {
        const Atlas::Glyph& drawn = Atlas::Get(*glyph.face, glyph.index, pixelSize);
        if (!drawn.part.texture)
            continue;
        const Vector2 pen{snap(corner.x + glyph.position.x * fitting), snap(corner.y + glyph.position.y * fitting)};
        Colour inked = colour ? *colour : GetColour();
        // A part keeps its own colour but still fades with the whole text.
        if (!colour && glyph.hasColour)
            inked = glyph.colour.WithAlpha(glyph.colour.a * inked.a);
        mesh.AddRectangle({pen.x + drawn.place.x * pixel, pen.y + drawn.place.y * pixel, drawn.place.width * pixel,
                           drawn.place.height * pixel},
                          drawn.part, inked);
    }
}
