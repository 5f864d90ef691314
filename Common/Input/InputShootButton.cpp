#include "Common/Input/InputShootButton.h"

#include "Common/Input/InputTouchPad.h"

static const ComponentClass<InputShootButton> componentClass{"InputShootButton"};

InputShootButton::InputShootButton()
{
    type = InputType::Shoot;
    raiseOnUp = true;
}

void InputShootButton::Describe(Fields& fields)
{
    InputButton::Describe(fields);
    fields("touchPad", touchPad);
}

void InputShootButton::PointerDown(Pointer& pointer)
{
    InputButton::PointerDown(pointer);
    Drag(pointer);
}

void InputShootButton::Drag(Pointer& pointer)
{
    if (touchPad)
        touchPad->Drag(pointer);
}

void InputShootButton::PointerUp(Pointer& pointer)
{
    InputButton::PointerUp(pointer);
    if (touchPad)
        touchPad->DragEnd(pointer);
}
