#pragma once

#include "Engine/Interface/LayoutRect.h"
#include "Engine/Picture/Camera.h"

#include <memory>
#include <utility>

class CanvasPicture;

// The root of a tree of interface elements. Disable the component to hide them without switching their objects off.
//
// A canvas is at least 1920 x 1080 units large, or 1080 x 1920 when the screen stands upright; it grows to the sides
// where the screen has another shape.
class Canvas final : public Component
{
public:
    using RequiredComponents = Types<LayoutRect>;

    NAMED_MEMBER_ENUM(Mode,
                      Screen = 0, // lies on the screen: world positions are pixels
                      Camera = 1) // stands before a camera, so that models can be seen in front of it

    Canvas();
    ~Canvas() override;

    // None for a canvas that lies on the screen.
    ::Camera* GetCamera() const { return mode == Mode::Camera ? camera.Get() : nullptr; }

    // Pixels that one unit covers.
    float ScaleFactor() const { return Root().scaleFactor; }
    Vector2 PixelSize() const;

    // Canvases with higher numbers lie on top. A canvas below another one has an order of its own only when it
    // overrides its parent's.
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);
    void SetOverrideSorting(bool overrides);

    // Whether it is drawn on its own and not as a part of the canvas above.
    bool IsOnItsOwn() const { return overrideSorting || &Root() == this; }

    // The canvas at the top of the tree: this one, unless it lies below another.
    const Canvas& Root() const;
    Canvas& Root() { return const_cast<Canvas&>(std::as_const(*this).Root()); }

    // Takes on the size of the screen or of what the camera sees.
    void Fit();

    CanvasPicture& GetPicture() { return *picture; }

    // Active ones that are on their own, the lowest first.
    static const std::vector<Canvas*>& InOrder();

    void Describe(Fields& fields) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OrderChanged();

    Mode mode = Mode::Screen;
    Ref<::Camera> camera;
    float planeDistance = 100.0f;
    int sortingOrder = 0;
    bool overrideSorting = false;
    float scaleFactor = 1.0f;
    std::unique_ptr<CanvasPicture> picture;
};
