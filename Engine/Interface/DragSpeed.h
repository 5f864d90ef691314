#pragma once

#include "Engine/Input/Pointer.h"

// How fast a finger drags a list, so that the list can glide on when it is let go. Tell it of each frame and each drag.
class DragSpeed
{
public:
    // The finger lies on the list, whether it moves or not.
    bool IsHeld() const { return finger && finger->isDown; }
    void Hold(const Pointer& pointer) { finger = &pointer, speed = {}; }

    void Dragged(Vector2 step);

    // A finger that rests takes the speed away.
    void Frame();

    // Units a second, once.
    Vector2 Release();

private:
    const Pointer* finger = nullptr; // its record outlives it
    Vector2 speed;
    bool hasMoved = false;
};
