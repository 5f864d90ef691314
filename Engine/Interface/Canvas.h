#pragma once

#include "Engine/Data/Fields.h"
#include "Engine/Objects/Component.h"

#include <vector>

class Camera;
class LayoutRect;

// The root of a tree of interface elements. Disable the component to hide them without switching their objects off.
class Canvas final : public Component
{
public:
    NAMED_MEMBER_ENUM(Mode,
        Screen = 0, // lies on the screen: world positions are pixels
        Camera = 1  // stands before a camera, so that models can be seen in front of it
    )

    Mode GetMode() const { return mode; }
    ::Camera* GetCamera() const { return camera.Get(); }

    // Pixels that one canvas unit covers. Chosen so that the reference size fits on the screen.
    float ScaleFactor() const;
    Vector2 PixelSize() const;

    // Canvases with higher numbers lie on top. A canvas below another one has an order of its own only when it
    // overrides its parent's.
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);
    bool OverridesSorting() const { return overrideSorting; }
    void SetOverrideSorting(bool overrides);

    // The canvas at the top of the tree: this one, unless it lies below another.
    Canvas& Root();

    void Describe(Fields& fields) override;

private:
    Mode mode = Mode::Screen;
    Ref<::Camera> camera;
    float planeDistance = 100.0f;
    Vector2 referenceSize{1920.0f, 1080.0f};
    int sortingOrder = 0;
    bool overrideSorting = false;
};
