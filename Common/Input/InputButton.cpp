#include "Common/Input/InputButton.h"

#include "Engine/Objects/ComponentClass.h"

static const ComponentClass<InputButton> componentClass{"InputButton"};

void InputButton::Describe(Fields& fields)
{
    InputCaller::Describe(fields);
    fields("type", type)("raiseOnUp", raiseOnUp);
}

void InputButton::PointerDown(Pointer& pointer)
{
    if (IsHeld() && raiseOnUp)
        RaiseValue(false);
    fingers.push_back(&pointer);
    pointer.waitsForStep = true;
    RaiseValue(true);
}

void InputButton::PointerUp(Pointer& pointer)
{
    if (std::erase(fingers, &pointer) && !IsHeld() && raiseOnUp)
        RaiseValue(false);
}

void InputButton::ResetToDefaultState()
{
    while (IsHeld())
        PointerUp(*fingers.back());
}

void InputButton::RaiseValue(bool down)
{
    if (Sensitivity() != 0.0f)
        RaiseInput(type, down ? 1.0f : 0.0f);
    else
        RaiseInput(type, down);
}
