#pragma once

#include "Common/Input/InputCaller.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Maths/Vector.h"

class SpriteImage;

// A knob that follows the finger around its middle, and jumps back when it is let go.
class BaseInputStick : public InputCaller,
                       public IPostResolved,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IDragHandler,
                       public IDragEndHandler,
                       public ISlideHandler
{
public:
    void PostResolved() override;
    int Purpose() const override { return static_cast<int>(horizontal); }
    void PointerDown(Pointer& pointer) override { Drag(pointer); }
    void PointerUp(Pointer&) override { ResetToDefaultState(); }
    void DragEnd(Pointer&) override { ResetToDefaultState(); }
    void SwitchedOff() override { ResetToDefaultState(); }
    void ResetToDefaultState() override;

    void Describe(Fields& fields) override;

protected:
    void MoveThumb(Vector2 position);
    void RaiseAxis(InputType axis, float position, bool invert);

    // Set by designers
    Ref<SpriteImage> base;
    Ref<SpriteImage> thumb;
    InputType horizontal = InputType::HorizontalMove;
    bool invertX = false;
    float movementRange = 100.0f; // from the middle, in units of the canvas

private:
    Vector3 thumbStartPosition; // where it rests
};
