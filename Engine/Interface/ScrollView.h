#pragma once

#include "Engine/Interface/DragSpeed.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/PointerHandlers.h"

// A window on something larger that fingers and the wheel can move. It takes drags on all that lies in it, so it wants
// an image of its own for the gaps, and a Mask to cut off what is outside. Its ends are soft.
class ScrollView final : public Component,
                         public IPotentialDragHandler,
                         public IDragHandler,
                         public IDragEndHandler,
                         public IWheelHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    LayoutRect* Content() const { return content.Get(); }

    // How far the content was moved to the left and up, in canvas units.
    Vector2 Scrolled() const;

    // Stops at the ends.
    void SetScrolled(Vector2 distance);

    void PotentialDrag(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void DragEnd(Pointer& pointer) override;
    void WheelTurned(float notches) override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Vector2 ViewSize() const;
    Vector2 Most() const;
    void Move(Vector2 distance);
    void ShowBar();

    Ref<LayoutRect> content;
    Ref<LayoutRect> bar; // shows which part is seen; hidden when that is all
    bool horizontal = false;
    bool vertical = true;

    DragSpeed finger;
    Vector2 speed; // of the content when no finger holds it, in canvas units a second
};
