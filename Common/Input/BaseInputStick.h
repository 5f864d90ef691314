#pragma once

#include "Common/Input/InputCaller.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Maths/Vector.h"

#include <vector>

class SpriteImage;

// A knob that follows the finger around its middle, and jumps back when it is let go. Of several fingers the first
// leads.
class BaseInputStick : public InputCaller,
                       public IPostResolved,
                       public IPointerDownHandler,
                       public IPointerUpHandler,
                       public IDragHandler,
                       public ISlideHandler
{
public:
    void PostResolved() override;
    int Purpose() const override { return static_cast<int>(horizontal); }
    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void SwitchedOff() override { ResetToDefaultState(); }
    void ResetToDefaultState() override;

    void Describe(Fields& fields) override;

protected:
    virtual void Follow(const Pointer& pointer) = 0;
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
    std::vector<const Pointer*> fingers;
};
