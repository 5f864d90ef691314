#pragma once

#include "Common/Input/InputCaller.h"
#include "Engine/Interface/PointerHandlers.h"

struct Pointer;

// Tells its sensitivity while it is held; with a sensitivity of 0, on and off.
class InputButton : public InputCaller, public IPointerDownHandler, public IPointerUpHandler
{
public:
    InputType Type() const { return type; }

    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void ResetToDefaultState() override;
    void SwitchedOff() override { ResetToDefaultState(); }

    void Describe(Fields& fields) override;

protected:
    bool DisableInStandaloneInputs() const override { return false; }

    // Set by designers
    InputType type = InputType::None;
    bool raiseOnUp = false; // also tells the release

private:
    void RaiseValue(bool down);

    Pointer* pointerEventData = nullptr; // the finger that holds it
};
