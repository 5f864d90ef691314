#include "Common/Input/InputCaller.h"
#include "Engine/Input/Input.h"
#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Objects/ComponentClass.h"

// Tells by how many pixels two fingers come closer in each frame.
class PinchPad final : public InputCaller, public IPointerDownHandler, public IPointerUpHandler
{
public:
    void PointerDown(Pointer&) override { touching = true; }
    void PointerUp(Pointer&) override { touching = false; }

    void Frame() override
    {
        const auto touches = Input::Touches();
        deltaMagnitudeDiff = 0.0f;
        if (touching && touches.size() == 2)
        {
            const Vector2 apart = touches[0]->position - touches[1]->position;
            const Vector2 wasApart = apart - (touches[0]->delta - touches[1]->delta);
            deltaMagnitudeDiff = wasApart.Length() - apart.Length();
        }
        RaiseInput(inputType, deltaMagnitudeDiff);
    }

    void Describe(Fields& fields) override
    {
        InputCaller::Describe(fields);
        fields("inputType", inputType);
    }

private:
    InputType inputType = InputType::MapZoom; // set by designers
    bool touching = false;
    float deltaMagnitudeDiff = 0.0f;
};
static const ComponentClass<PinchPad> componentClass{"PinchPad"};
