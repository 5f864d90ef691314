#pragma once

#include "Engine/Input/Pointer.h"
#include "Engine/Objects/SceneObject.h"

#include <optional>
#include <vector>

// Brings what fingers do to the elements below them.
class PointerEvents
{
public:
    PointerEvents();
    ~PointerEvents();

    // Tells of the wheel, and lets fingers slide on.
    void BeginFrame();

    // The topmost element under a finger, and what shows it.
    static SceneObject* FindElement(Vector2 point, Camera*& camera);

private:
    // What one finger holds.
    struct Hold
    {
        Pointer* pointer;
        Ref<SceneObject> pressed; // gets the release
        Ref<SceneObject> clicked;
        Ref<SceneObject> dragged;
        std::optional<int> purpose; // of a control that the finger may slide from
    };

    void Pressed(Pointer& pointer);
    void Moved(Pointer& pointer);
    void Released(Pointer& pointer);
    void TurnWheel(float notches);
    static void SlideOn(Hold& hold);
    Hold* Find(const Pointer& pointer);

    std::vector<Hold> holds;
};
