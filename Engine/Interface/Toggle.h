#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/WidgetEvent.h"

// A switch that is on or off.
class Toggle final : public Selectable, public IPointerClickHandler
{
public:
    // By a finger or by code; never told when it stays equal.
    WidgetEvent<bool> onChanged;

    bool IsOn() const { return on; }
    void SetOn(bool newOn);

    void PointerClick(Pointer& pointer) override;
    void SwitchedOn() override;
    void Describe(Fields& fields) override;

private:
    bool on = false;
    Ref<Graphic> mark; // seen while it is on
};
