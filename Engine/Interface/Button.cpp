#include "Engine/Interface/Button.h"

static const ComponentClass<Button> componentClass{"Button"};

void Button::Describe(Fields& fields)
{
    fields("onClick", onClick);
    Selectable::Describe(fields);
}

void Button::PointerClick(Pointer&)
{
    if (IsInteractable())
        Click();
}
