#pragma once

#include "Common/Input/InputCaller.h"
#include "Engine/Interface/PointerHandlers.h"

#include <vector>

// Tells its sensitivity while it is held; with a sensitivity of 0, on and off. Each finger that comes presses it anew,
// and the last one that goes lets it go.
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
    bool IsHeld() const { return !fingers.empty(); }
    void RaiseValue(bool down);

    // Set by designers
    InputType type = InputType::None;
    bool raiseOnUp = false; // also tells the release

private:
    std::vector<Pointer*> fingers; // that hold it
};
