#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Interface/DragSpeed.h"
#include "Engine/Interface/LayoutRect.h"
#include "Engine/Interface/PointerHandlers.h"

#include <vector>

NAMED_ENUM(ScrollDirection, Horizontal = 0, Vertical = 1)

// Items in a row, one of which stands in the centre. It follows fingers and the wheel, glides on, and comes to rest at
// an item. From some number of items on, the last is followed by the first.
class CentreScroll : public Component,
                     public IPotentialDragHandler,
                     public IDragBeginHandler,
                     public IDragHandler,
                     public IDragEndHandler,
                     public IWheelHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    int CurrentIndex() const { return current; }

    void PotentialDrag(Pointer& pointer) override;
    void DragBegin(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void DragEnd(Pointer& pointer) override;
    void WheelTurned(float notches) override;
    void Frame() override;
    void Describe(Fields& fields) override;

protected:
    explicit CentreScroll(ScrollDirection direction) : direction(direction) {}

    // The player brought another item to the centre; and let go, so that it stays there.
    virtual void Passed(int index) = 0;
    virtual void Chosen(int index) = 0;
    virtual bool CanDrag() const { return true; }

    // Children of this object. The first one stands in the centre.
    void SetRow(std::vector<LayoutRect*> newItems);

    bool IsRow(const std::vector<LayoutRect*>& others) const;

    // Glides there, the shorter way.
    void GlideTo(int index);

    // Jumps to the last item, and glides from there to the current one.
    void ScrollAllItems();

    int Count() const { return static_cast<int>(items.size()); }
    int IndexOf(const LayoutRect* item) const;
    LayoutRect* Item(int index) const { return items[index].Get(); }

private:
    bool IsLooped() const;
    float Pitch() const;
    float Along(Vector2 vector) const;
    int Nearest(float place) const;
    void Place();
    void Pass(int index);

    // Set by designers
    ScrollDirection direction;
    float spacing = 16.0f;
    float smoothTime = 0.12f; // seconds of the glide
    int loopThreshold = 5;    // items from which on it loops, if they fill the view

    std::vector<Ref<LayoutRect>> items;
    int current = 0;
    float place = 0.0f; // what stands in the centre, in items
    float target = 0.0f;
    float speed = 0.0f; // items a second
    float placedAt = -1.0f;
    float placedPitch = 0.0f;

    bool isDragging = false;
    DragSpeed finger;
};
