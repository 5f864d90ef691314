#pragma once

#include "Engine/Interface/LayoutRect.h"
#include "Engine/Maths/Colour.h"

// An interface element that can be seen.
class Graphic : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour);
    void SetAlpha(float alpha) { SetColour(colour.WithAlpha(alpha)); }

    // Whether fingers touch it or what lies below.
    bool IsTouchable() const { return touchable; }
    void SetTouchable(bool newTouchable) { touchable = newTouchable; }

    LayoutRect& GetRect() const { return *Object().Get<LayoutRect>(); }

    void Describe(Fields& fields) override;

protected:
    // What is drawn must be made anew.
    void Changed();

private:
    Colour colour;
    bool touchable = true;
};
