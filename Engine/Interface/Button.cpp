#include "Engine/Interface/Button.h"

#include "Engine/Time/Time.h"

static const ComponentClass<Button> componentClass{"Button"};

void Button::Describe(Fields& fields)
{
    fields("onClick", onClick)("restAfterClick", restAfterClick);
    Selectable::Describe(fields);
}

void Button::PointerClick(Pointer&)
{
    if (!IsInteractable() || Time::UnscaledNow() < restsUntil)
        return;
    restsUntil = Time::UnscaledNow() + restAfterClick;
    Click();
}
