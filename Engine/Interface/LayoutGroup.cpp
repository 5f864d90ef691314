#include "Engine/Interface/LayoutGroup.h"

#include "Engine/Interface/ReadingOrder.h"

#include <ranges>

static const ComponentClass<HorizontalLayoutGroup> horizontalClass{"HorizontalLayoutGroup"};
static const ComponentClass<VerticalLayoutGroup> verticalClass{"VerticalLayoutGroup"};
static const ComponentClass<LayoutElement> elementClass{"LayoutElement"};
static const ComponentClass<ContentSizeFitter> fitterClass{"ContentSizeFitter"};

namespace
{
float& On(Vector2& vector, int axis)
{
    return axis == 0 ? vector.x : vector.y;
}

Vector2 WantedSize(const LayoutRect& child)
{
    Vector2 size = child.Size();
    if (const LayoutElement* element = child.Object().Get<LayoutElement>())
    {
        const Vector2 preferred = element->Preferred();
        size = {preferred.x < 0.0f ? size.x : preferred.x, preferred.y < 0.0f ? size.y : preferred.y};
    }
    return size;
}

// `corner` is the upper left one, counted from the parent's with y going down.
void PlaceChild(LayoutRect& child, Vector2 corner, Vector2 size)
{
    const Vector2 upperLeft{0.0f, 1.0f};
    if (!(child.AnchorMin() == upperLeft && child.AnchorMax() == upperLeft))
        child.SetAnchors(upperLeft, upperLeft);
    if (!(child.SizeDelta() == size))
        child.SetSizeDelta(size);
    child.SetAnchoredPosition({corner.x + size.x * child.Pivot().x, -corner.y - size.y * (1.0f - child.Pivot().y)});
}
}

void LayoutGroup::Describe(Fields& fields)
{
    fields("spacing", spacing)("padding", padding)("alignment", alignment)("stretch", stretch)("share", share);
}

// Those that have a place, without asking for memory.
static auto PlacedChildren(const SceneObject& group)
{
    constexpr auto isPlaced = [](const std::unique_ptr<SceneObject>& child)
    { return child->IsActive() && !child->IsDestroyed() && child->Get<LayoutRect>(); };
    constexpr auto rectOf = [](const std::unique_ptr<SceneObject>& child) -> LayoutRect&
    { return *child->Get<LayoutRect>(); };
    return group.Children() | std::views::filter(isPlaced) | std::views::transform(rectOf);
}

Vector2 LayoutGroup::PreferredSize(float) const
{
    Vector2 sum;
    Vector2 largest;
    int count = 0;
    for (const LayoutRect& child : PlacedChildren(Object()))
    {
        const Vector2 size = WantedSize(child);
        ++count;
        sum += size;
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    Vector2 result = largest;
    On(result, axis) = On(sum, axis) + spacing * std::max(0.0f, static_cast<float>(count - 1));
    return result + Vector2{padding.left + padding.right, padding.top + padding.bottom};
}

void LayoutGroup::Arrange()
{
    auto children = PlacedChildren(Object());
    const auto count = static_cast<float>(std::ranges::distance(children));
    if (count == 0.0f)
        return;
    const int across = 1 - axis;
    Vector2 room = GetRect().Size() - Vector2{padding.left + padding.right, padding.top + padding.bottom};
    Vector2 free = GetRect().Size() - PreferredSize(0.0f);
    Vector2 before = SpaceBefore(alignment);
    const float gaps = spacing * (count - 1.0f);
    const float shared = (On(room, axis) - gaps) / count;

    const bool isMirrored = ReadingOrder::IsMirrored(Object());
    Vector2 corner{padding.left, padding.top};
    float along = On(corner, axis) + (share ? 0.0f : On(free, axis) * On(before, axis));
    for (LayoutRect& child : children)
    {
        Vector2 size = WantedSize(child);
        if (share)
            On(size, axis) = shared;
        if (stretch)
            On(size, across) = On(room, across);
        Vector2 place = corner;
        On(place, axis) = along;
        On(place, across) += (On(room, across) - On(size, across)) * On(before, across);
        if (isMirrored)
            place.x = GetRect().Width() - place.x - size.x;
        PlaceChild(child, place, size);
        along += On(size, axis) + spacing;
    }
}

void LayoutElement::Describe(Fields& fields)
{
    fields("preferredWidth", preferredWidth)("preferredHeight", preferredHeight);
}

void LayoutElement::SetPreferred(Vector2 size)
{
    preferredWidth = size.x;
    preferredHeight = size.y;
    if (const SceneObject* parent = Object().Parent())
        if (LayoutRect* rect = parent->Get<LayoutRect>())
            rect->ContentChanged();
}

void ContentSizeFitter::Describe(Fields& fields)
{
    fields("horizontal", horizontal)("vertical", vertical);
}

void ContentSizeFitter::Arrange()
{
    const IPreferredSize* content = Object().Get<IPreferredSize>();
    if (!content)
        return;
    Vector2 size = GetRect().Size();
    const Vector2 anchored = size - GetRect().SizeDelta();
    const Vector2 preferred = content->PreferredSize(horizontal ? INFINITY : size.x);
    if (horizontal)
        size.x = std::max(preferred.x, anchored.x);
    if (vertical)
        size.y = std::max(preferred.y, anchored.y);
    if (!(size == GetRect().Size()))
        GetRect().SetSize(size);
}
