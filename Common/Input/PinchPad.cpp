#include "Common/Input/InputCaller.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Objects/ComponentClass.h"

#include <algorithm>
#include <utility>

// Tells by how many pixels two fingers come closer in each frame. A desktop's wheel moves like two fingers, too.
class PinchPad final : public InputCaller, public IPointerDownHandler, public IPointerUpHandler
{
public:
    void PointerDown(Pointer&) override { touching = true; }
    void PointerUp(Pointer&) override { touching = false; }

    // At rest it leaves the input to other controls, such as buttons.
    void Frame() override
    {
        const auto touches = Input::Touches();
        const bool isPinched = touching && touches.size() == 2;
        const float diff = isPinched ? FingersMoved(*touches[0], *touches[1]) : WheelMoved();
        if (std::exchange(deltaMagnitudeDiff, diff) != 0.0f || diff != 0.0f)
            RaiseInput(inputType, diff);
    }

    void SwitchedOff() override
    {
        touching = false;
        wheelWay = 0.0f;
        if (std::exchange(deltaMagnitudeDiff, 0.0f) != 0.0f)
            RaiseInput(inputType, 0.0f);
    }

    void Describe(Fields& fields) override
    {
        InputCaller::Describe(fields);
        fields("inputType", inputType);
    }

private:
    static constexpr float WheelNotch = 120.0f; // pixels
    static constexpr float WheelSpeed = 20.0f;  // pixels a frame, so that a notch is no jump

    static float FingersMoved(const Pointer& a, const Pointer& b)
    {
        const Vector2 apart = a.position - b.position;
        return (apart - (a.delta - b.delta)).Length() - apart.Length();
    }

    float WheelMoved()
    {
        wheelWay -= Input::WheelTurn() * WheelNotch;
        const float moved = std::clamp(wheelWay, -WheelSpeed, WheelSpeed);
        wheelWay -= moved;
        return moved;
    }

    InputType inputType = InputType::MapZoom; // set by designers

    bool touching = false;
    float deltaMagnitudeDiff = 0.0f;
    float wheelWay = 0.0f; // pixels still to go
};
static const ComponentClass<PinchPad> componentClass{"PinchPad"};
