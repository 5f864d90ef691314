#pragma once

#include "Engine/Interface/LayoutRect.h"

// An element that a SafeAreaCanvas keeps within the safe area.
class SafeAreaPanel final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    void SetAnchors(Vector2 anchorMin, Vector2 anchorMax);

    void Describe(Fields& fields) override;

private:
    // Set by designers: it keeps the whole width or height of the screen.
    bool ignoreXChange = false;
    bool ignoreYChange = false;
};
