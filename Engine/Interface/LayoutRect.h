#pragma once

#include "Engine/Interface/Placement.h"
#include "Engine/Maths/Shapes.h"
#include "Engine/Objects/SceneObject.h"

#include <array>

class Camera;
class Canvas;

// The rectangle of an interface element, placed relative to the rectangle of its parent. The object's position is the
// rectangle's pivot: on a canvas that lies on the screen, world positions are pixels from the lower left corner.
//
// Anchors are fractions of the parent's rectangle. Where both are equal, the element keeps its size and its distance to
// that point; where they differ, it grows with the parent.
//
// Layouts call it "Rect" and describe it as a Placement; elements without one fill their parent.
class LayoutRect final : public Component
{
public:
    Vector2 AnchorMin() const { return state.anchorMin; }
    Vector2 AnchorMax() const { return state.anchorMax; }

    // Keeps the anchored position and the size delta.
    void SetAnchors(Vector2 min, Vector2 max);

    // The point that stays when the size changes, as a fraction of the rectangle.
    Vector2 Pivot() const { return state.pivot; }

    // Of the pivot, counted from the anchors. Moving the object itself does the same.
    Vector2 AnchoredPosition() const;
    void SetAnchoredPosition(Vector2 position);

    // What is added to the size that the anchors give.
    Vector2 SizeDelta() const { return state.sizeDelta; }
    void SetSizeDelta(Vector2 delta);

    // The distances of the lower left and upper right corners from their anchors.
    Vector2 OffsetMin() const { return AnchoredPosition() - state.sizeDelta * state.pivot; }
    Vector2 OffsetMax() const { return AnchoredPosition() + state.sizeDelta * (Vector2::One - state.pivot); }
    void SetOffsetMin(Vector2 offset) { SetOffsets(offset, OffsetMax()); }

    // The size as it comes out, in units of the canvas.
    Vector2 Size() const { return state.size; }
    float Width() const { return state.size.x; }
    float Height() const { return state.size.y; }

    // Keep the anchors.
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }

    // Keeps a fixed size and distance to the parent's left or lower edge.
    void SetInsetFromLeft(float inset, float width);
    void SetInsetFromBottom(float inset, float height);

    // What the layout says. Setting it places the element anew.
    const Placement& GetPlacement() const { return placement; }
    void SetPlacement(const Placement& newPlacement);

    // Around the pivot.
    Rect LocalRect() const { return {-Width() * Pivot().x, -Height() * Pivot().y, Width(), Height()}; }

    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;

    // A point on the screen as seen by the camera that shows the canvas; none for a canvas that lies on the screen.
    Vector2 ScreenToLocalPoint(Vector2 point, const Camera* camera = nullptr) const;
    bool ContainsScreenPoint(Vector2 point, const Camera* camera = nullptr) const;

    // The nearest canvas above, or on this object.
    Canvas* GetCanvas() const;

    // Anew, as after a change of what they depend on.
    void PlaceChildren();

    // Tells the IRectListeners of this object.
    void ContentChanged();

    void Describe(Fields& fields) override;
    void FieldsAnimated() override { Place(); }
    void Rearranged() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    friend class Canvas;

    struct State
    {
        Vector2 anchorMin;
        Vector2 anchorMax;
        Vector2 pivot;
        Vector2 sizeDelta;
        Vector2 size;
        Vector2 anchorPoint; // in the parent's local space: where an anchored position of 0 lies
        Placement applied;   // what the file said when it was last followed
        bool isPlaced = false;
        bool isMirrored = false; // for the ReadingOrder
    };

    LayoutRect* ParentRect() const;
    void SetOffsets(Vector2 min, Vector2 max);
    Vector2 Follow(const Placement& wanted);
    Vector2 Mirror(Vector2 position);

    // Works out size and position, then those of all below.
    void Place();
    void PlaceAt(Vector2 position);
    void SetPlacedSize(Vector2 size);
    static void PlaceBelow(const SceneObject& object);

    Placement placement;
    State state;
    Ref<SceneObject> lastParent;
};

// For components that must know when something changes on their object.
class IRectListener
{
public:
    virtual ~IRectListener() = default;

    // The size of its rectangle.
    virtual void RectChanged() {}

    // Its words; or a child came, went, was switched on or off, changed its size or its place among the others.
    virtual void ContentChanged() {}
};
