#pragma once

#include "Engine/Interface/GraphicMesh.h"
#include "Engine/Interface/LayoutRect.h"

// An interface element that can be seen.
class Graphic : public Component, public IRectListener
{
public:
    using RequiredComponents = Types<LayoutRect>;

    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour);
    void SetAlpha(float alpha) { SetColour(colour.WithAlpha(alpha)); }

    // Multiplies the colour; for controls that show how they are.
    void SetTint(const Colour& newTint);

    // Whether fingers touch it or what lies below.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool newTouchable) { touchable = newTouchable; }

    LayoutRect& GetRect() const { return *Object().Get<LayoutRect>(); }

    void Describe(Fields& fields) override;
    void RectChanged() override { Changed(); }
    void FieldsAnimated() override { Changed(); }
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    // Adds what is seen, around the pivot. `scale` is how many pixels a unit covers.
    virtual void Draw(GraphicMesh& mesh, float scale) = 0;

    // Whether it stands on whole pixels, as thin lines must.
    virtual bool IsSharp() const { return false; }

    // What is seen must be made anew.
    void Changed();

private:
    friend class CanvasPicture;
    friend class Interface;

    Colour colour;
    Colour tint;
    bool touchable = true;

    GraphicMesh mesh;
    bool hasChanged = true;
    bool hasMoved = true;
};
