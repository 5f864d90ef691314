#pragma once

#include "Engine/Interface/LayoutRect.h"

// Makes an element with all below it more transparent.
class CanvasGroup final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);

    void Describe(Fields& fields) override;
    void FieldsAnimated() override;

private:
    float alpha = 1.0f;
};
