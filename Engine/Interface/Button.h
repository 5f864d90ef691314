#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/WidgetEvent.h"

class Button final : public Selectable, public IPointerClickHandler
{
public:
    WidgetEvent<> onClick;

    // As if a finger had clicked it; also when it is switched off for fingers.
    void Click() { onClick.Raise(); }

    void PointerClick(Pointer& pointer) override;
    void Describe(Fields& fields) override;
};
