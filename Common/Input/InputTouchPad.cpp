#include "Common/Input/InputTouchPad.h"

#include "Engine/Input/Input.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <utility>

static const ComponentClass<InputTouchPad> componentClass{"InputTouchPad"};

void InputTouchPad::Describe(Fields& fields)
{
    InputCaller::Describe(fields);
    fields("horizontalType", horizontalType)("vecrticalType", vecrticalType);
    fields("downAndUpInputType", downAndUpInputType)("activeInStandalone", activeInStandalone);
}

void InputTouchPad::PointerDown(Pointer&)
{
    RaisePress(1.0f);
}

void InputTouchPad::PointerUp(Pointer&)
{
    RaisePress(0.0f);
}

void InputTouchPad::PotentialDrag(Pointer& pointer)
{
    pointer.usesDragThreshold = false;
}

// A finger that rests gives way to one that moves.
void InputTouchPad::Drag(Pointer& pointer)
{
    if (pointerData && pointerData->delta != Vector2::Zero)
        return;
    pointerData = &pointer;
    lastPosition = pointer.position - pointer.delta; // the first movement counts
}

// A quick finger may have moved and gone before a frame has read it.
void InputTouchPad::DragEnd(Pointer& pointer)
{
    if (pointerData != &pointer)
        return;
    movedAtEnd = movedAtEnd + pointer.position - lastPosition;
    pointerData = nullptr;
}

void InputTouchPad::ResetToDefaultState()
{
    pointerData = nullptr;
    movedAtEnd = {};
    isTelling = false;
    RaiseBoth({});
    RaisePress(0.0f);
}

void InputTouchPad::SwitchedOn()
{
    Input::OnRead.Add({this, &InputTouchPad::TellMovement});
}

void InputTouchPad::SwitchedOff()
{
    Input::OnRead.Remove({this, &InputTouchPad::TellMovement});
    ResetToDefaultState();
}

void InputTouchPad::TellMovement()
{
    Vector2 moved = std::exchange(movedAtEnd, {});
    if (pointerData)
    {
        moved = moved + pointerData->position - lastPosition;
        lastPosition = pointerData->position;
    }
    const bool wasTelling = isTelling;
    isTelling = pointerData || moved != Vector2::Zero;
    if (isTelling || wasTelling)
        RaiseBoth(moved / -static_cast<float>(std::max(Screen::Width(), Screen::Height())));
}

void InputTouchPad::RaisePress(float value)
{
    if (downAndUpInputType != InputType::None)
        RaiseInput(downAndUpInputType, value);
}

void InputTouchPad::RaiseBoth(Vector2 value)
{
    RaiseInput(horizontalType, value.x);
    RaiseInput(vecrticalType, value.y);
}
