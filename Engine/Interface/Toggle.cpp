/*
 * Keeps a state and its mark in step. SetOn updates the mark before it raises onChanged;
 * SwitchedOn applies the stored state without raising it.
 */
#include "Engine/Interface/Toggle.h"

static const ComponentClass<Toggle> componentClass{"Toggle"};

void Toggle::Describe(Fields& fields)
{
    fields("on", on)("mark", mark)("onChanged", onChanged);
    Selectable::Describe(fields);
}

void Toggle::SetOn(bool newOn)
{
    if (on == newOn)
        return;
    on = newOn;
    if (mark)
        mark->SetEnabled(on);
    onChanged.Raise(on);
}

void Toggle::PointerClick(Pointer&)
{
    if (IsInteractable())
        SetOn(!on);
}

void Toggle::SwitchedOn()
{
    Selectable::SwitchedOn();
    if (mark)
        mark->SetEnabled(on);
}
