#pragma once

#include "Engine/Maths/Vector.h"

class Camera;

// A finger on the screen, or the mouse with its button held. Controls may keep the record from press to release: it
// always shows where the finger is now. Positions are pixels from the lower left corner.
struct Pointer
{
    int id = -1;
    Vector2 position;
    Vector2 pressPosition;
    Vector2 delta; // since the last frame
    bool isDown = false;
    bool isDragging = false;

    // Whether the finger must travel a little before a drag begins.
    bool usesDragThreshold = true;

    // What shows the canvas that was pressed; none on a canvas that lies on the screen.
    Camera* pressCamera = nullptr;
};
