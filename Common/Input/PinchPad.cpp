#include "Common/Input/InputCaller.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <utility>
#include <vector>

// Tells how fast two fingers come closer, in pixels for a sixtieth of a second. What is too fast for its listener
// follows, as long as the fingers stay. A desktop's wheel moves like two fingers, too.
class PinchPad final : public InputCaller, public IPointerDownHandler, public IPointerUpHandler
{
public:
    void PointerDown(Pointer& pointer) override
    {
        fingers.push_back(&pointer);
        pinched = 0.0f;
    }
    void PointerUp(Pointer& pointer) override
    {
        std::erase(fingers, &pointer);
        way = 0.0f;
    }

    // At rest it leaves the input to other controls, such as buttons.
    void Frame() override
    {
        const auto touches = Input::Touches();
        if (!fingers.empty() && touches.size() == 2)
            Pinch(FingersMoved(*touches[0], *touches[1]));
        way -= Input::WheelTurn() * WheelNotch;
        const float speed = TakeSpeed();
        if (std::exchange(lastSpeed, speed) != 0.0f || speed != 0.0f)
            RaiseInput(inputType, speed);
    }

    void SwitchedOff() override
    {
        fingers.clear();
        way = 0.0f;
        if (std::exchange(lastSpeed, 0.0f) != 0.0f)
            RaiseInput(inputType, 0.0f);
    }

    void Describe(Fields& fields) override
    {
        InputCaller::Describe(fields);
        fields("inputType", inputType);
    }

private:
    static constexpr float WheelNotch = 120.0f; // pixels
    static constexpr float MostSpeed = 20.0f;   // so that a notch is no jump

    // Neither finger taps then, even if one rests. But beside a thumb that only rests the other one may tap.
    void Pinch(float moved)
    {
        constexpr float trembling = 10.0f; // pixels
        way += moved;
        pinched += moved;
        if (std::abs(pinched) > trembling)
            for (Pointer* finger : fingers)
                finger->isLost = true;
    }

    static float FingersMoved(const Pointer& a, const Pointer& b)
    {
        const Vector2 apart = a.position - b.position;
        return (apart - (a.delta - b.delta)).Length() - apart.Length();
    }

    float TakeSpeed()
    {
        const float sixtieths = Time::UnscaledDelta() * 60.0f;
        if (sixtieths <= 0.0f)
            return 0.0f;
        const float most = MostSpeed * sixtieths;
        const float moved = std::clamp(way, -most, most);
        way -= moved;
        return moved / sixtieths;
    }

    InputType inputType = InputType::MapZoom; // set by designers

    std::vector<Pointer*> fingers; // on this pad
    float pinched = 0.0f;          // pixels, since the last of them came
    float lastSpeed = 0.0f;
    float way = 0.0f; // pixels still to go
};
static const ComponentClass<PinchPad> componentClass{"PinchPad"};
