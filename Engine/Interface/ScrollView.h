#pragma once

#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/PointerHandlers.h"

// A window on something larger that fingers can move. It takes drags on all that lies in it, so it wants an image of
// its own for the gaps, and a Mask to cut off what is outside.
class ScrollView final : public Component,
                         public IPotentialDragHandler,
                         public IDragBeginHandler,
                         public IDragHandler,
                         public IDragEndHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    LayoutRect* Content() const { return content.Get(); }

    // How far the content was moved to the left and up, in canvas units.
    Vector2 Scrolled() const;
    void SetScrolled(Vector2 distance);

    void PotentialDrag(Pointer& pointer) override;
    void DragBegin(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void DragEnd(Pointer& pointer) override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Ref<LayoutRect> content;
    bool horizontal = false;
    bool vertical = true;

    bool isDragging = false;
    Vector2 speed; // of the content after the finger was lifted, in canvas units a second
};
