#include "Engine/Interface/Graphic.h"

#include "Engine/Interface/Interface.h"

void Graphic::Describe(Fields& fields)
{
    fields("colour", colour)("touchable", touchable);
}

void Graphic::SetColour(const Colour& newColour)
{
    if (colour == newColour)
        return;
    colour = newColour;
    Changed();
}

void Graphic::SetTint(const Colour& newTint)
{
    if (tint == newTint)
        return;
    tint = newTint;
    hasMoved = true; // the mesh stays, its colours are written anew
    Interface::PictureChanged();
}

void Graphic::Changed()
{
    hasChanged = true;
    Interface::PictureChanged();
}

void Graphic::SwitchedOn()
{
    Interface::WatchMoves(Object(), true);
    Interface::TreeChanged();
}

void Graphic::SwitchedOff()
{
    Interface::WatchMoves(Object(), false);
    Interface::TreeChanged();
}
