#pragma once

#include "Engine/Maths/Vector.h"

class Camera;

// A finger on the screen, or the mouse with its button held. Controls may keep the record from press to release: it
// always shows where the finger is now. Positions are pixels from the lower left corner.
struct Pointer
{
    int id = 0;
    Vector2 position;
    Vector2 pressPosition;
    Vector2 delta; // since the last frame
    bool isDown = false;
    bool isNew = false; // came in this frame

    // It has travelled more than a little.
    bool isDragging = false;

    // Set to true in PointerDown where physics steps must see the quickest tap, too.
    bool waitsForStep = false;

    // Its release is no click: the system took the touch away, as when a call comes in, or it was half of a pinch.
    bool isLost = false;

    // Set to false in PotentialDrag to begin a drag with the first movement.
    bool usesDragThreshold = true;

    // What shows the canvas that was pressed; none on a canvas that lies on the screen.
    Camera* pressCamera = nullptr;
};
