#pragma once

#include "Common/Input/InputCaller.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Maths/Vector.h"

// Tells how far a finger moves in each frame, as a share of the screen's longer side.
class InputTouchPad final : public InputCaller,
                            public IPointerDownHandler,
                            public IPointerUpHandler,
                            public IPotentialDragHandler,
                            public IDragHandler,
                            public IDragEndHandler,
                            public ISlideHandler
{
public:
    int Purpose() const override { return static_cast<int>(horizontalType); }
    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void PotentialDrag(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void DragEnd(Pointer& pointer) override;
    void ResetToDefaultState() override;

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

protected:
    bool DisableInStandaloneInputs() const override { return !activeInStandalone; }

private:
    void TellMovement();
    void RaisePress(float value);
    void RaiseBoth(Vector2 value);

    // Set by designers
    InputType horizontalType = InputType::Horizontal;
    InputType vecrticalType = InputType::Vertical;
    InputType downAndUpInputType = InputType::None; // 1 while touched
    bool activeInStandalone = false;

    Pointer* pointerData = nullptr; // the finger that it follows
    Vector2 lastPosition;
    Vector2 movedAtEnd;     // by a finger that has gone, not told yet
    bool isTelling = false; // the last frame told a movement, or a finger at rest
};
