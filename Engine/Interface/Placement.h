#pragma once

#include "Engine/Data/DataReader.h"
#include "Engine/Data/NamedEnum.h"
#include "Engine/Maths/Vector.h"

class Fields;

// Distances to the four sides. In files a number, [horizontal, vertical] or [left, top, right, bottom].
struct Padding
{
    float left = 0.0f;
    float top = 0.0f;
    float right = 0.0f;
    float bottom = 0.0f;

    bool operator==(const Padding&) const = default;
};
bool ReadField(const DataValue& value, Padding& field, DataReader& reader);

// Where in its parent an element stands: words such as "centre", "top left", "bottom", "fill" (all of the parent),
// "fill top" (a strip along the upper side), "fill left"; or fractions of the parent [left, bottom, right, top].
struct Anchor
{
    Vector2 min{-1.0f, -1.0f}; // negative when the file doesn't say
    Vector2 max{-1.0f, -1.0f};

    bool IsSet() const { return min.x >= 0.0f; }
    bool operator==(const Anchor&) const = default;
};
bool ReadField(const DataValue& value, Anchor& field, DataReader& reader);

// Where something stands within a larger rectangle.
NAMED_ENUM(Alignment, UpperLeft = 0, UpperCentre = 1, UpperRight = 2, MiddleLeft = 3, MiddleCentre = 4, MiddleRight = 5,
           LowerLeft = 6, LowerCentre = 7, LowerRight = 8)

// How much of the free space lies before it: left of it, and above it.
Vector2 SpaceBefore(Alignment alignment);

// How a layout file describes the rectangle of an element.
struct Placement
{
    // Without one an element with a size stands in the centre, and one without fills its parent.
    Anchor anchor;
    Vector2 size;                // along an axis that the element fills it counts for nothing
    Padding margin;              // to the sides of the parent that the anchor names
    Vector2 position;            // added to what the anchor and margin give
    Vector2 pivot{-1.0f, -1.0f}; // the anchor when the file doesn't say

    void Describe(Fields& fields);
    bool operator==(const Placement&) const = default;
};
