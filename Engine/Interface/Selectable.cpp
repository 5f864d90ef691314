#include "Engine/Interface/Selectable.h"

namespace
{
constexpr Colour HeldTint{0.72f, 0.72f, 0.78f, 1.0f};
constexpr Colour DisabledTint{0.6f, 0.6f, 0.65f, 0.5f};
}

void Selectable::Describe(Fields& fields)
{
    fields("interactable", interactable);
}

void Selectable::SetInteractable(bool newInteractable)
{
    if (interactable == newInteractable)
        return;
    interactable = newInteractable;
    ShowState();
}

void Selectable::PointerDown(Pointer&)
{
    isHeld = true;
    ShowState();
}

void Selectable::PointerUp(Pointer&)
{
    isHeld = false;
    ShowState();
}

void Selectable::SwitchedOn()
{
    ShowState();
}

void Selectable::SwitchedOff()
{
    isHeld = false;
}

// With all that stands on it, such as a button's words, also what is hidden now.
void Selectable::ShowState()
{
    const Colour& tint = !interactable ? DisabledTint : isHeld ? HeldTint : Colour::White;
    Object().Visit(
        [&](const SceneObject& object)
        {
            if (Graphic* graphic = object.Get<Graphic>())
                graphic->SetTint(tint);
            return true;
        });
}
