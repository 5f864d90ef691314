#pragma once

#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/WidgetEvent.h"

// Hands presses and releases of an element to the operations that its layout names.
class PointerTrigger final : public Component, public IPointerDownHandler, public IPointerUpHandler
{
public:
    WidgetEvent<Pointer*> onDown;
    WidgetEvent<Pointer*> onUp;

    void PointerDown(Pointer& pointer) override { onDown.Raise(&pointer); }
    void PointerUp(Pointer& pointer) override { onUp.Raise(&pointer); }
    void Describe(Fields& fields) override { fields("onDown", onDown)("onUp", onUp); }
};
