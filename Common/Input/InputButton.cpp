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
    pointerEventData = &pointer;
    RaiseValue(true);
}

void InputButton::PointerUp(Pointer&)
{
    if (raiseOnUp)
        RaiseValue(false);
    pointerEventData = nullptr;
}

void InputButton::ResetToDefaultState()
{
    if (pointerEventData)
        PointerUp(*pointerEventData);
}

void InputButton::RaiseValue(bool down)
{
    if (Sensitivity() != 0.0f)
        RaiseInput(type, down ? 1.0f : 0.0f);
    else
        RaiseInput(type, down);
}
