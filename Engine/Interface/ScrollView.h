#pragma once

#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/PointerHandlers.h"

// A window on something larger that fingers can move.
class ScrollView final : public Component, public IDragBeginHandler, public IDragHandler, public IDragEndHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    LayoutRect* Content() const { return content.Get(); }

    // 0 shows the beginning (left, top), 1 the end.
    Vector2 ScrollPosition() const;
    void SetScrollPosition(Vector2 position);

    void DragBegin(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void DragEnd(Pointer& pointer) override;
    void Frame() override;
    void Describe(Fields& fields) override;

private:
    Ref<LayoutRect> content;
    bool horizontal = false;
    bool vertical = true;
    bool dragging = false;
    Vector2 velocity;
};
