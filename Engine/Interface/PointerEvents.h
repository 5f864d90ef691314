#pragma once

#include "Engine/Input/Pointer.h"
#include "Engine/Objects/SceneObject.h"

#include <vector>

// Brings what fingers do to the elements below them.
class PointerEvents
{
public:
    PointerEvents();
    ~PointerEvents();

    // Tells of the wheel.
    void BeginFrame();

private:
    // What one finger holds.
    struct Hold
    {
        Pointer* pointer;
        Ref<SceneObject> pressed; // gets the release
        Ref<SceneObject> clicked;
        Ref<SceneObject> dragged;
    };

    void Pressed(Pointer& pointer);
    void Moved(Pointer& pointer);
    void Released(Pointer& pointer);
    Hold* Find(const Pointer& pointer);

    std::vector<Hold> holds;
};
