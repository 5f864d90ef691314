#pragma once

#include "Engine/Interface/Graphic.h"

#include <string>

class Font;

NAMED_ENUM(TextAlignment,
    UpperLeft = 0, UpperCentre = 1, UpperRight = 2,
    MiddleLeft = 3, MiddleCentre = 4, MiddleRight = 5,
    LowerLeft = 6, LowerCentre = 7, LowerRight = 8)

// Words in any language of the game. Parts may have another colour: "Level <color=#ffcc00ff>12</color>".
class Text final : public Graphic
{
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string newText);

    // None is the game's own font.
    Font* GetFont() const { return font; }
    void SetFont(Font* newFont);

    // Height of a line's letters in canvas units.
    float FontSize() const { return fontSize; }
    void SetFontSize(float size);

    TextAlignment Alignment() const { return alignment; }
    void SetAlignment(TextAlignment newAlignment);

    // The size that the words take when lines are not wider than this.
    Vector2 PreferredSize(float maxWidth = INFINITY) const;

    void Describe(Fields& fields) override;

private:
    std::string text;
    Font* font = nullptr;
    float fontSize = 36.0f;
    TextAlignment alignment = TextAlignment::MiddleCentre;
    bool wraps = true;
    bool shrinksToFit = false;
};
