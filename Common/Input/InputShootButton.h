#pragma once

#include "Common/Input/InputButton.h"

class InputTouchPad;

// The finger that shoots also turns the camera.
class InputShootButton final : public InputButton, public IDragHandler
{
public:
    InputShootButton();

    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;

    void Describe(Fields& fields) override;

private:
    Ref<InputTouchPad> touchPad; // may be none
};
