#pragma once

#include "Engine/Input/Pointer.h"
#include "Engine/Objects/SceneObject.h"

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
        std::optional<int> purpose;     // of a control that the finger may slide from
        std::optional<double> doubtEnd; // of what may be a tap too many; real time
    };

    struct Press
    {
        double time; // real
        Vector2 position;
        std::string control;   // its name
        Ref<SceneObject> list; // in which it lies, perhaps
    };

    void Pressed(Pointer& pointer);
    bool MayBeTooMany(const Pointer& pointer);
    void Begin(Hold& hold);
    void Moved(Pointer& pointer);
    void Released(Pointer& pointer);
    void TurnWheel(float notches);
    static void SlideOn(Hold& hold);
    Hold* Find(const Pointer& pointer);

    std::vector<Hold> holds;
    std::vector<Press> lastPresses;
};
