#include "Common/Input/InputCaller.h"
#include "Engine/Interface/Slider.h"
#include "Engine/Objects/ComponentClass.h"

#include <cmath>

// A slider that tells an input, and shows it when others tell it.
class InputSlider final : public InputCaller, public IPostResolved
{
public:
    void PostResolved() override
    {
        slider->onChanged.Add({this, &InputSlider::OnSliderMoved});
        slider->SetValue(currentValue);
        Bus().SubscribeToInputEvent(inputType, this, &InputSlider::OnInput);
    }

    void Describe(Fields& fields) override
    {
        InputCaller::Describe(fields);
        fields("slider", slider)("inputType", inputType);
    }

private:
    void OnSliderMoved(float value)
    {
        currentValue = value;
        RaiseInput(inputType, value);
    }

    void OnInput(float value)
    {
        if (std::abs(currentValue - value) <= 0.01f)
            return;
        currentValue = value;
        slider->SetValue(value);
    }

    // Set by designers
    Ref<Slider> slider;
    InputType inputType = InputType::None;

    float currentValue = 0.0f;
};
static const ComponentClass<InputSlider> componentClass{"InputSlider"};
