/*
 * Turns fingers on a stick into a thumb position and axis values. Pointer events keep a list of
 * fingers, whose first one is handed to Follow; derived sticks place the thumb there and raise
 * their axes.
 */
#include "Common/Input/BaseInputStick.h"

#include "Engine/Interface/SpriteImage.h"
#include "Engine/Objects/SceneObject.h"

#include <algorithm>

void BaseInputStick::Describe(Fields& fields)
{
    InputCaller::Describe(fields);
    fields("base", base)("thumb", thumb)("horizontal", horizontal)("invertX", invertX)("movementRange", movementRange);
}

void BaseInputStick::PostResolved()
{
    thumbStartPosition = thumb->Object().LocalPosition();
}

void BaseInputStick::PointerDown(Pointer& pointer)
{
    fingers.push_back(&pointer);
    Follow(*fingers.front());
}

void BaseInputStick::PointerUp(Pointer& pointer)
{
    std::erase(fingers, &pointer);
    // When the leading finger lifts, the next one in the list takes over at once.
    if (fingers.empty())
        ResetToDefaultState();
    else
        Follow(*fingers.front());
}

void BaseInputStick::Drag(Pointer& pointer)
{
    if (fingers.empty()) // it was reset below the finger
        fingers.push_back(&pointer);
    if (fingers.front() == &pointer)
        Follow(pointer);
}

void BaseInputStick::MoveThumb(Vector2 position)
{
    thumb->Object().SetLocalPosition({position.x, position.y, 0.0f});
}

void BaseInputStick::RaiseAxis(InputType axis, float position, bool invert)
{
    // With a range of 100, a position of 150 gives 1 and -50 gives -0.5, or 0.5 when inverted.
    const float value = std::clamp(position / movementRange, -1.0f, 1.0f);
    RaiseInput(axis, invert ? -value : value);
}

void BaseInputStick::ResetToDefaultState()
{
    fingers.clear();
    if (thumb)
        thumb->Object().SetLocalPosition(thumbStartPosition);
    // Listeners would otherwise keep the last value; only the horizontal axis is zeroed here.
    RaiseInput(horizontal, 0.0f);
}
