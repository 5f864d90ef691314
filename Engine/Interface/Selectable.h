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

    // The one that the layout names, else the object's own; may be none.
    SpriteImage* TargetImage() const { return targetImage ? targetImage.Get() : Object().Get<SpriteImage>(); }

    void PointerDown(Pointer& pointer) override;
    void PointerUp(Pointer& pointer) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Describe(Fields& fields) override;

private:
    void ShowState();

    Ref<SpriteImage> targetImage;
    bool interactable = true;
    bool isHeld = false;
};
