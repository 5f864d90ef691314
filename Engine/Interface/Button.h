#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/WidgetEvent.h"

#include <limits>

class Button final : public Selectable, public IPointerClickHandler
{
public:
    WidgetEvent<> onClick;

    // As if a finger had clicked it; also when it is switched off for fingers.
    void Click() { onClick.Raise(); }

    void PointerClick(Pointer& pointer) override;
    void Describe(Fields& fields) override;

private:
    float restAfterClick = 0.0f; // real seconds in which no tap counts; for what costs something and isn't taken back
    double restsUntil = std::numeric_limits<double>::lowest();
};
