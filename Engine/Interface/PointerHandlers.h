#pragma once

#include "Engine/Input/Pointer.h"

// What components of interface elements derive from to hear of fingers. The topmost element under the finger that has
// a handler gets the call, searched upwards through its parents. The element that got the press gets the release too,
// wherever the finger is by then. Many fingers may hold many elements.

class IPointerDownHandler
{
public:
    virtual ~IPointerDownHandler() = default;
    virtual void PointerDown(Pointer& pointer) = 0;
};

class IPointerUpHandler
{
public:
    virtual ~IPointerUpHandler() = default;
    virtual void PointerUp(Pointer& pointer) = 0;
};

// Pressed and released over the same element, without a drag between.
class IPointerClickHandler
{
public:
    virtual ~IPointerClickHandler() = default;
    virtual void PointerClick(Pointer& pointer) = 0;
};

// The press might become a drag: the time to set the pointer's usesDragThreshold.
class IPotentialDragHandler
{
public:
    virtual ~IPotentialDragHandler() = default;
    virtual void PotentialDrag(Pointer& pointer) = 0;
};

class IDragBeginHandler
{
public:
    virtual ~IDragBeginHandler() = default;
    virtual void DragBegin(Pointer& pointer) = 0;
};

// In each frame in which the finger moves.
class IDragHandler
{
public:
    virtual ~IDragHandler() = default;
    virtual void Drag(Pointer& pointer) = 0;
};

class IDragEndHandler
{
public:
    virtual ~IDragEndHandler() = default;
    virtual void DragEnd(Pointer& pointer) = 0;
};

// The wheel of the mouse turned above the element; positive away from the player.
class IWheelHandler
{
public:
    virtual ~IWheelHandler() = default;
    virtual void WheelTurned(float notches) = 0;
};

// A control that thumbs find without a look. A finger that holds one goes on to another of the same purpose as soon as
// that lies below it: it slid there, or the game shows other controls now, as at getting into a car.
class ISlideHandler
{
public:
    virtual ~ISlideHandler() = default;
    virtual int Purpose() const = 0;
};
