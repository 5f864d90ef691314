#pragma once

#include "Engine/Interface/LayoutRect.h"

// Shows of the elements below only what lies within this one's rectangle. Fingers are stopped there too.
class Mask final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    void SwitchedOn() override;
    void SwitchedOff() override;
};
