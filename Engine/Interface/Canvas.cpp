#include "Engine/Interface/Canvas.h"

#include "Engine/Interface/CanvasPicture.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Window/Screen.h"

#include <algorithm>

static const ComponentClass<Canvas> componentClass{"Canvas"};

namespace
{
constexpr float LongSide = 1920.0f;
constexpr float ShortSide = 1080.0f;

std::vector<Canvas*> activeCanvases;
std::vector<Canvas*> inOrder;
bool isOrderKnown = false;
}

Canvas::Canvas() : picture(std::make_unique<CanvasPicture>(*this)) {}
Canvas::~Canvas() = default;

void Canvas::Describe(Fields& fields)
{
    fields("mode", mode)("camera", camera)("planeDistance", planeDistance);
    fields("sortingOrder", sortingOrder)("overrideSorting", overrideSorting);
}

Vector2 Canvas::PixelSize() const
{
    const ::Camera* seenBy = GetCamera();
    return seenBy ? Vector2(seenBy->PixelWidth(), seenBy->PixelHeight()) : Vector2(Screen::Width(), Screen::Height());
}

void Canvas::Fit()
{
    if (&Root() != this)
        return;
    const Vector2 pixels = PixelSize();
    const bool isUpright = pixels.y > pixels.x;
    const float factor = isUpright ? std::min(pixels.x / ShortSide, pixels.y / LongSide)
                                   : std::min(pixels.x / LongSide, pixels.y / ShortSide);

    Vector3 position{pixels.x * 0.5f, pixels.y * 0.5f, 0.0f};
    Quaternion rotation;
    float unit = factor;
    if (const ::Camera* seenBy = GetCamera())
    {
        position = seenBy->ViewportToWorld({0.5f, 0.5f, planeDistance});
        rotation = seenBy->Object().Rotation();
        unit = Distance(seenBy->ViewportToWorld({0.5f, 1.0f, planeDistance}), position) * 2.0f / pixels.y * factor;
    }

    SceneObject& object = Object();
    if (!(object.Position() == position && object.LocalScale().x == unit && object.Rotation() == rotation))
    {
        object.SetPose(position, rotation); // whatever it lies below
        object.SetLocalScale(Vector3::One * unit);
    }
    if (scaleFactor != factor)
    {
        scaleFactor = factor;
        Interface::TreeChanged();
    }
    LayoutRect& rect = *object.Get<LayoutRect>();
    rect.state.pivot = Vector2::One * 0.5f;
    rect.SetPlacedSize(pixels / factor);
}

const Canvas& Canvas::Root() const
{
    const Canvas* root = this;
    while (const SceneObject* above = root->Object().Parent())
    {
        const Canvas* next = above->GetInParents<Canvas>();
        if (!next)
            break;
        root = next;
    }
    return *root;
}

void Canvas::SetSortingOrder(int order)
{
    sortingOrder = order;
    OrderChanged();
}

void Canvas::SetOverrideSorting(bool overrides)
{
    overrideSorting = overrides;
    OrderChanged();
}

void Canvas::OrderChanged()
{
    isOrderKnown = false;
    Interface::TreeChanged();
}

void Canvas::SwitchedOn()
{
    activeCanvases.push_back(this);
    OrderChanged();
}

void Canvas::SwitchedOff()
{
    std::erase(activeCanvases, this);
    OrderChanged();
}

const std::vector<Canvas*>& Canvas::InOrder()
{
    if (isOrderKnown)
        return inOrder;
    inOrder.clear();
    for (Canvas* canvas : activeCanvases)
        if (canvas->IsOnItsOwn())
            inOrder.push_back(canvas);

    // What stands before a camera is seen behind what lies on the screen.
    std::ranges::stable_sort(
        inOrder, {}, [](const Canvas* canvas) { return std::pair(!canvas->Root().GetCamera(), canvas->sortingOrder); });
    isOrderKnown = true;
    return inOrder;
}
