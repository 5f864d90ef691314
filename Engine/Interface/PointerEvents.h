#pragma once

#include "Engine/Input/Pointer.h"
#include "Engine/Objects/SceneObject.h"

#include <limits>
#include <optional>
#include <string>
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
        double start;               // real time
        std::string control;        // the name of what was pressed
    };

    struct Tap
    {
        double time = std::numeric_limits<double>::lowest(); // of its end; real time
        Vector2 position;
        std::string control; // its name
    };

    void Pressed(Pointer& pointer);
    bool IsTapTooMany(const Pointer& pointer) const;
    void Begin(Pointer& pointer);
    void Moved(Pointer& pointer);
    void Released(Pointer& pointer);
    void TurnWheel(float notches);
    static void SlideOn(Hold& hold);
    Hold* Find(const Pointer& pointer);

    std::vector<Hold> holds;
    Tap lastTap;
    Pointer* doubted = nullptr; // perhaps a tap too many: it counts once the finger stays or moves
    double doubtEnd = 0.0;      // real time
};
