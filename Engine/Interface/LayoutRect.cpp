#include "Engine/Interface/LayoutRect.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/Interface.h"
#include "Engine/Interface/ReadingOrder.h"
#include "Engine/Picture/Camera.h"

#include <utility>

static const ComponentClass<LayoutRect> componentClass{"Rect", AddedWhereRequired};

void LayoutRect::Describe(Fields& fields)
{
    placement.Describe(fields);
    fields.Copied(state);
}

namespace
{
template <class Call>
void TellListeners(const SceneObject& object, Call call)
{
    for (const auto& component : object.Components())
        if (void* listener = component->Class().Cast(*component, KeyOf<IRectListener>()))
            call(*static_cast<IRectListener*>(listener));
}

void TellContentChanged(const SceneObject& object)
{
    TellListeners(object, [](IRectListener& listener) { listener.ContentChanged(); });
}

// An order holds below its object, not for where that stands.
bool StandsMirrored(const SceneObject& object)
{
    return object.Parent() && ReadingOrder::IsMirrored(*object.Parent());
}

// One axis of a Placement.
struct AxisPlace
{
    float sizeDelta;
    float position;
    float pivot;
};

AxisPlace PlaceAxis(float low, float high, float pivot, float size, float lowMargin, float highMargin)
{
    if (low != high)
    {
        pivot = pivot < 0.0f ? 0.5f : pivot;
        const float delta = -lowMargin - highMargin;
        return {delta, lowMargin + delta * pivot, pivot};
    }
    const float position = low == 0.0f ? lowMargin : low == 1.0f ? -highMargin : 0.0f;
    return {size, position, pivot < 0.0f ? low : pivot};
}
}

LayoutRect* LayoutRect::ParentRect() const
{
    return Object().Parent() ? Object().Parent()->GetInParents<LayoutRect>() : nullptr;
}

Vector2 LayoutRect::Follow(const Placement& wanted)
{
    Anchor anchor = wanted.anchor;
    if (!anchor.IsSet())
        anchor = wanted.size == Vector2::Zero ? Anchor{Vector2::Zero, Vector2::One}
                                              : Anchor{Vector2::One * 0.5f, Vector2::One * 0.5f};
    const Padding& margin = wanted.margin;
    const AxisPlace x = PlaceAxis(anchor.min.x, anchor.max.x, wanted.pivot.x, wanted.size.x, margin.left, margin.right);
    const AxisPlace y = PlaceAxis(anchor.min.y, anchor.max.y, wanted.pivot.y, wanted.size.y, margin.bottom, margin.top);
    state.anchorMin = anchor.min;
    state.anchorMax = anchor.max;
    state.pivot = {x.pivot, y.pivot};
    state.sizeDelta = {x.sizeDelta, y.sizeDelta};
    state.applied = wanted;
    state.isMirrored = false;
    const Vector2 position = Vector2{x.position, y.position} + wanted.position;
    return StandsMirrored(Object()) ? Mirror(position) : position;
}

// To the same place on the other side of the parent.
Vector2 LayoutRect::Mirror(Vector2 position)
{
    state.isMirrored = !state.isMirrored;
    state.anchorMin.x = 1.0f - std::exchange(state.anchorMax.x, 1.0f - state.anchorMin.x);
    state.pivot.x = 1.0f - state.pivot.x;
    return {-position.x, position.y};
}

void LayoutRect::Place()
{
    if (Canvas* canvas = Object().Get<Canvas>(); canvas && !ParentRect())
        canvas->Fit();
    else if (!state.isPlaced || placement != state.applied)
        PlaceAt(Follow(placement));
    else if (state.isMirrored != StandsMirrored(Object()))
    {
        PlaceAt(Mirror(AnchoredPosition()));
        PlaceChildren();
    }
    else
        PlaceAt(AnchoredPosition());
}

void LayoutRect::PlaceAt(Vector2 position)
{
    const LayoutRect* parent = ParentRect();
    const Rect around = parent ? parent->LocalRect() : Rect{};
    const Vector2 anchor = state.anchorMin + (state.anchorMax - state.anchorMin) * state.pivot;
    state.anchorPoint = around.Position() + around.Size() * anchor;

    const Vector2 local = state.anchorPoint + position;
    const Vector3& now = Object().LocalPosition();
    if (now.x != local.x || now.y != local.y)
        Object().SetLocalPosition({local.x, local.y, now.z});
    SetPlacedSize(around.Size() * (state.anchorMax - state.anchorMin) + state.sizeDelta);
}

void LayoutRect::SetPlacedSize(Vector2 size)
{
    if (state.isPlaced && state.size.x == size.x && state.size.y == size.y)
        return;
    state.isPlaced = true;
    state.size = size;
    PlaceChildren();
}

void LayoutRect::PlaceChildren()
{
    TellListeners(Object(), [](IRectListener& listener) { listener.RectChanged(); });
    if (Object().Parent())
        TellContentChanged(*Object().Parent());
    PlaceBelow(Object());
}

// Objects without a rectangle are passed through.
void LayoutRect::PlaceBelow(const SceneObject& object)
{
    for (const auto& child : object.Children())
        if (LayoutRect* rect = child->Get<LayoutRect>())
            rect->Place();
        else
            PlaceBelow(*child);
}

void LayoutRect::Rearranged()
{
    if (lastParent && lastParent != Object().Parent())
        TellContentChanged(*lastParent);
    lastParent = Object().Parent();

    // Layouts need not say that what holds elements is an element.
    const bool isBeingRead = Object().IsTemplate();
    if (isBeingRead && lastParent && !lastParent->Get<LayoutRect>() && !Object().Get<Canvas>())
        lastParent->Add<LayoutRect>();
    Place();
    SwitchedOn();
}

void LayoutRect::SwitchedOn()
{
    Interface::TreeChanged();
    if (Object().Parent())
        TellContentChanged(*Object().Parent());
}

void LayoutRect::SwitchedOff()
{
    SwitchedOn();
}

void LayoutRect::ContentChanged()
{
    TellContentChanged(Object());
}

void LayoutRect::SetPlacement(const Placement& newPlacement)
{
    const Vector2 pivot = state.pivot;
    placement = newPlacement;
    Place();
    if (!(state.pivot == pivot))
        PlaceChildren();
}

void LayoutRect::SetAnchors(Vector2 min, Vector2 max)
{
    const Vector2 position = AnchoredPosition();
    state.anchorMin = min;
    state.anchorMax = max;
    PlaceAt(position);
}

Vector2 LayoutRect::AnchoredPosition() const
{
    const Vector3& local = Object().LocalPosition();
    return Vector2{local.x, local.y} - state.anchorPoint;
}

void LayoutRect::SetAnchoredPosition(Vector2 position)
{
    PlaceAt(position);
}

void LayoutRect::SetSizeDelta(Vector2 delta)
{
    state.sizeDelta = delta;
    PlaceAt(AnchoredPosition());
}

void LayoutRect::SetOffsets(Vector2 min, Vector2 max)
{
    state.sizeDelta = max - min;
    PlaceAt(min + state.sizeDelta * state.pivot);
}

void LayoutRect::SetSize(Vector2 size)
{
    SetSizeDelta(state.sizeDelta + size - state.size);
}

void LayoutRect::SetInsetFromLeft(float inset, float width)
{
    state.anchorMin.x = state.anchorMax.x = 0.0f;
    state.sizeDelta.x = width;
    PlaceAt({inset + width * state.pivot.x, AnchoredPosition().y});
}

void LayoutRect::SetInsetFromBottom(float inset, float height)
{
    state.anchorMin.y = state.anchorMax.y = 0.0f;
    state.sizeDelta.y = height;
    PlaceAt({AnchoredPosition().x, inset + height * state.pivot.y});
}

std::array<Vector3, 4> LayoutRect::WorldCorners() const
{
    const Rect rect = LocalRect();
    const Matrix4& world = Object().WorldMatrix();
    return {world.TransformPoint({rect.x, rect.y, 0.0f}), world.TransformPoint({rect.x, rect.Top(), 0.0f}),
            world.TransformPoint({rect.Right(), rect.Top(), 0.0f}), world.TransformPoint({rect.Right(), rect.y, 0.0f})};
}

Vector2 LayoutRect::ScreenToLocalPoint(Vector2 point, const Camera* camera) const
{
    Vector3 world{point.x, point.y, Object().Position().z};
    if (camera)
    {
        // Where the line of sight meets the element's plane.
        const Ray ray = camera->ScreenRay({point.x, point.y, 0.0f});
        const Vector3 normal = Object().Forward();
        const float slope = Dot(ray.direction, normal);
        world = slope == 0.0f ? Object().Position() : ray.At(Dot(Object().Position() - ray.origin, normal) / slope);
    }
    const Vector3 local = Object().ToLocalPoint(world);
    return {local.x, local.y};
}

bool LayoutRect::ContainsScreenPoint(Vector2 point, const Camera* camera) const
{
    return LocalRect().Contains(ScreenToLocalPoint(point, camera));
}

Canvas* LayoutRect::GetCanvas() const
{
    return Object().GetInParents<Canvas>();
}
