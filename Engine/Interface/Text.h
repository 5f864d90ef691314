#pragma once

#include "Engine/Interface/AutoLayout.h"
#include "Engine/Interface/Graphic.h"
#include "Engine/Text/ShapedText.h"

#include <string>

// Words in any language of the game. Fingers touch what lies below unless the layout says otherwise. Parts may have a
// colour of their own: "Level <color=#ffcc00ff>12</color>".
class Text final : public Graphic, public IPreferredSize
{
public:
    Text() { SetTouchable(false); }

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);

    // None is the game's own font.
    Font* GetFont() const { return font; }
    void SetFont(Font* newFont);

    // In canvas units.
    float FontSize() const { return size; }
    void SetFontSize(float newSize);

    void SetAlignment(Alignment newAlignment);

    // The size that the words take when lines are not wider than this.
    Vector2 PreferredSize(float width) const override;

    void Describe(Fields& fields) override;

private:
    void Draw(GraphicMesh& mesh, float scale) override;
    bool IsSharp() const override { return true; }
    void WordsChanged();
    ShapedText& Shape() const;
    float FittingSize(Vector2 room, Vector2& taken) const;
    void DrawLetters(GraphicMesh& mesh, float scale, float fitting, Vector2 corner, const Colour* colour) const;

    std::string text;
    Font* font = nullptr;
    float size = 36.0f;
    bool bold = true;
    Alignment alignment = Alignment::MiddleCentre;
    bool wrap = true;   // goes on in the next line where the rectangle is too narrow
    bool shrink = true; // becomes smaller, down to half its size, where the rectangle is too small

    // So that it can be read over pictures: an edge around the letters, and a shadow below them.
    Colour outline{0.0f, 0.0f, 0.0f, 0.0f};
    Colour shadow{0.0f, 0.0f, 0.0f, 0.0f};

    mutable ShapedText shaped;
    mutable bool isShaped = false;
};
