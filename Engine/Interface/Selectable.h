#pragma once

#include "Engine/Interface/PointerHandlers.h"
#include "Engine/Interface/SpriteImage.h"

// What the controls that can be used have in common: they can be switched off, and they show when they are held.
class Selectable : public Component, public IPointerDownHandler, public IPointerUpHandler
{
public:
    using RequiredComponents = Types<LayoutRect>;

    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool newInteractable);

    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    void ShowState();

    bool interactable = true;
    bool isHeld = false;
};
