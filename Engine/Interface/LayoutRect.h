#pragma once

#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"

#include <array>

class Canvas;

// The rectangle of an interface element, placed relative to the rectangle of its parent. The object's position is the
// rectangle's pivot: on a canvas that lies on the screen, world positions are pixels from the lower left corner.
//
// Anchors are fractions of the parent's rectangle. Where both are equal, the element keeps its size and its distance to
// that point; where they differ, it grows with the parent.
class LayoutRect final : public Component
{
public:
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);

    // The point that stays when the size changes, as a fraction of the rectangle.
    Vector2 Pivot() const { return pivot; }
    void SetPivot(Vector2 newPivot);

    // Of the pivot, counted from the anchors.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);

    // What is added to the size that the anchors give.
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vector2 delta);

    // The distances of the lower left and upper right corners from their anchors.
    Vector2 OffsetMin() const { return AnchoredPosition() - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return AnchoredPosition() + sizeDelta * (Vector2::One - pivot); }
    void SetOffsetMin(Vector2 offset);
    void SetOffsetMax(Vector2 offset);

    // The size as it comes out, in units of the canvas.
    Vector2 Size() const { return size; }
    float Width() const { return size.x; }
    float Height() const { return size.y; }

    // Keep the anchors.
    void SetSize(Vector2 newSize);
    void SetWidth(float width) { SetSize({width, size.y}); }
    void SetHeight(float height) { SetSize({size.x, height}); }

    // Keeps a fixed size and distance to the parent's left or lower edge.
    void SetInsetFromLeft(float inset, float width);
    void SetInsetFromBottom(float inset, float height);

    // Around the pivot.
    Rect LocalRect() const { return {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y}; }

    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;

    // A point on the screen as seen by the camera that shows the canvas; none for a canvas that lies on the screen.
    Vector2 ScreenToLocalPoint(Vector2 point, const Camera* camera = nullptr) const;
    bool ContainsScreenPoint(Vector2 point, const Camera* camera = nullptr) const;

    // The nearest canvas above, or on this object.
    Canvas* GetCanvas() const;

    void Describe(Fields& fields) override;

private:
    friend class Canvas;

    Vector2 anchorMin{0.5f, 0.5f};
    Vector2 anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 sizeDelta{100.0f, 100.0f};
    Vector2 size{100.0f, 100.0f};
};
