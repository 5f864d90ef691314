#pragma once

#include "Engine/Interface/LayoutRect.h"

struct Padding
{
    float left = 0.0f;
    float right = 0.0f;
    float top = 0.0f;
    float bottom = 0.0f;
};

// Places the active children in their order. The places are right when the frame is drawn, or after Layout().
class LayoutGroup : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    float Spacing() const { return spacing; }
    const Padding& GetPadding() const { return padding; }

    virtual void Layout() = 0;

    void Describe(Fields& fields) override;

protected:
    Padding padding;
    float spacing = 0.0f;
};

// Side by side, from the left.
class HorizontalLayoutGroup final : public LayoutGroup
{
public:
    void Layout() override;
};

// One above the other, from the top.
class VerticalLayoutGroup final : public LayoutGroup
{
public:
    void Layout() override;
};
