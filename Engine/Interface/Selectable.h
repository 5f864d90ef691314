#pragma once

#include "Engine/Interface/SpriteImage.h"

// What the controls that can be used have in common: they can be switched off, and show when they are held.
class Selectable : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool newInteractable);

    SpriteImage* TargetImage() const { return targetImage.Get(); }

    void Describe(Fields& fields) override;

private:
    Ref<SpriteImage> targetImage; // the object's own when the layout names none
    bool interactable = true;
};
