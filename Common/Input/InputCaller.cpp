#include "Common/Input/InputCaller.h"

void InputCaller::Describe(Fields& fields)
{
    fields("sensitivity", sensitivity);
}

void InputCaller::RaiseInput(InputType type, float value)
{
    if (!IsMute())
        inputManager->RaiseInputEvent(type, sensitivity * value);
}

void InputCaller::RaiseInput(InputType type, bool value)
{
    if (!IsMute())
        inputManager->RaiseLogicalInputEvent(type, value);
}
