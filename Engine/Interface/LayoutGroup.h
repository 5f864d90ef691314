#pragma once

#include "Engine/Interface/AutoLayout.h"

// Places the active children in their order.
class LayoutGroup : public AutoLayout, public IPreferredSize
{
public:
    float Spacing() const { return spacing; }

    Vector2 PreferredSize(float width) const override;
    void Describe(Fields& fields) override;

protected:
    explicit LayoutGroup(int axis) : axis(axis) {}

private:
    void Arrange() override;

    int axis; // 0 side by side from the left, 1 one above the other from the top
    float spacing = 0.0f;
    Padding padding;
    Alignment alignment = Alignment::UpperLeft;
    bool stretch = false; // children are as wide as the column, or as high as the row
    bool share = false;   // children share the whole length equally
};

class HorizontalLayoutGroup final : public LayoutGroup
{
public:
    HorizontalLayoutGroup() : LayoutGroup(0) {}
};

class VerticalLayoutGroup final : public LayoutGroup
{
public:
    VerticalLayoutGroup() : LayoutGroup(1) {}
};

// Tells a layout group how large its object shall be; negative sizes leave it as it is.
class LayoutElement final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    Vector2 Preferred() const { return {preferredWidth, preferredHeight}; }
    void SetPreferred(Vector2 size);
    void SetPreferredWidth(float width) { SetPreferred({width, preferredHeight}); }

    void Describe(Fields& fields) override;

private:
    float preferredWidth = -1.0f;
    float preferredHeight = -1.0f;
};

// Makes an element as large as its text or its layout group needs, and no smaller than what its anchors span.
class ContentSizeFitter final : public AutoLayout
{
public:
    void Describe(Fields& fields) override;

private:
    void Arrange() override;

    bool horizontal = false;
    bool vertical = true;
};
