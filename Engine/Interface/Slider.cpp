#include "Engine/Interface/Slider.h"

#include "Engine/Interface/ReadingOrder.h"

static const ComponentClass<Slider> componentClass{"Slider"};

void Slider::Describe(Fields& fields)
{
    fields("value", value)("min", min)("max", max)("wholeNumbers", wholeNumbers)("fill", fill)("handle", handle);
    fields("onChanged", onChanged);
    Selectable::Describe(fields);
}

void Slider::SetValue(float newValue)
{
    newValue = std::clamp(wholeNumbers ? std::round(newValue) : newValue, min, std::max(min, max));
    if (value == newValue)
        return;
    value = newValue;
    ShowValue();
    onChanged.Raise(value);
}

void Slider::SetMin(float newMin)
{
    min = newMin;
    SetValue(value);
    ShowValue();
}

void Slider::SetMax(float newMax)
{
    max = newMax;
    SetValue(value);
    ShowValue();
}

void Slider::ShowValue()
{
    const float part = max > min ? Clamp01((value - min) / (max - min)) : 0.0f;
    const bool isMirrored = ReadingOrder::IsMirrored(Object());
    const float place = isMirrored ? 1.0f - part : part;
    if (fill)
        fill->SetAnchors({isMirrored ? place : 0.0f, fill->AnchorMin().y},
                         {isMirrored ? 1.0f : place, fill->AnchorMax().y});
    if (handle)
        handle->SetAnchors({place, handle->AnchorMin().y}, {place, handle->AnchorMax().y});
}

void Slider::SwitchedOn()
{
    Selectable::SwitchedOn();
    ShowValue();
}

void Slider::PointerDown(Pointer& pointer)
{
    Selectable::PointerDown(pointer);
    if (!IsSwitch())
        Follow(pointer);
}

void Slider::PointerClick(Pointer& pointer)
{
    if (IsSwitch() && IsInteractable() && !pointer.isDragging)
        SetValue(value == min ? max : min);
}

void Slider::PotentialDrag(Pointer& pointer)
{
    pointer.usesDragThreshold = IsSwitch();
}

void Slider::Drag(Pointer& pointer)
{
    Follow(pointer);
}

void Slider::Follow(const Pointer& pointer)
{
    if (!IsInteractable())
        return;

    // The handle's middle goes from one end of its parent to the other.
    const LayoutRect* way = handle ? handle->Object().Parent()->Get<LayoutRect>() : Object().Get<LayoutRect>();
    const Rect rect = way->LocalRect();
    const float x = way->ScreenToLocalPoint(pointer.position, pointer.pressCamera).x;
    if (rect.width <= 0.0f)
        return;
    const float part = Clamp01((x - rect.x) / rect.width);
    SetValue(min + (max - min) * (ReadingOrder::IsMirrored(Object()) ? 1.0f - part : part));
}
