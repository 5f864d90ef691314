#pragma once

#include "Engine/Interface/Selectable.h"
#include "Engine/Interface/WidgetEvent.h"

// A value between two limits, moved by a finger or only shown. With two values only it is a switch that a tap turns.
class Slider final : public Selectable, public IPotentialDragHandler, public IDragHandler, public IPointerClickHandler
{
public:
    // The value changed, by a finger or by code. Never told when it stays equal.
    WidgetEvent<float> onChanged;

    float Value() const { return value; }
    void SetValue(float newValue);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetMin(float newMin);
    void SetMax(float newMax);

    // What grows with the value; may be none.
    SpriteImage* FillImage() const { return fill ? fill->Object().Get<SpriteImage>() : nullptr; }

    void PointerDown(Pointer& pointer) override;
    void PotentialDrag(Pointer& pointer) override;
    void Drag(Pointer& pointer) override;
    void PointerClick(Pointer& pointer) override;
    void SwitchedOn() override;
    void FieldsAnimated() override { ShowValue(); }
    void Describe(Fields& fields) override;

private:
    bool IsSwitch() const { return wholeNumbers && max - min == 1.0f; }
    void Follow(const Pointer& pointer);
    void ShowValue();

    float value = 0.0f;
    float min = 0.0f;
    float max = 1.0f;
    bool wholeNumbers = false;
    Ref<LayoutRect> fill;   // reaches from the left end to the value
    Ref<LayoutRect> handle; // stands at the value
};
