#include "Mission/TargetMark/EdgeMarks.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Interface/SpriteImage.h"
#include "Engine/Window/Screen.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/TargetMark/ScreenPlace.h"
#include "Mission/TargetMark/TargetMarkObject.h"

#include <algorithm>
#include <cmath>
#include <limits>

static const ComponentClass<EdgeMarks> componentClass{"EdgeMarks"};

namespace
{
// The line along which markers stick, counted in pixels from its lower left corner: to the right, up, and around.
class Edge
{
public:
    Edge(Vector2 screen, float offset) : offset(Vector2::One * offset), size(screen - Vector2::One * (2.0f * offset)) {}

    float Length() const { return 2.0f * (size.x + size.y); }

    bool Contains(Vector2 place) const
    {
        const Vector2 local = Local(place);
        return std::min({local.x, local.y, size.x - local.x, size.y - local.y}) < 0.5f;
    }

    float WayTo(Vector2 place) const
    {
        const Vector2 local = Local(place);
        if (local.y < 0.5f)
            return local.x;
        if (local.x > size.x - 0.5f)
            return size.x + local.y;
        return local.y > size.y - 0.5f ? 2.0f * size.x + size.y - local.x : Length() - local.y;
    }

    Vector2 PlaceAt(float way) const
    {
        way -= std::floor(way / Length()) * Length();
        return offset + LocalAt(way);
    }

private:
    Vector2 Local(Vector2 place) const
    {
        const Vector2 local = place - offset;
        return {std::clamp(local.x, 0.0f, size.x), std::clamp(local.y, 0.0f, size.y)};
    }

    Vector2 LocalAt(float way) const
    {
        if (way < size.x)
            return {way, 0.0f};
        if (way < size.x + size.y)
            return {size.x, way - size.x};
        if (way < 2.0f * size.x + size.y)
            return {2.0f * size.x + size.y - way, size.y};
        return {0.0f, Length() - way};
    }

    Vector2 offset;
    Vector2 size;
};

// The nearest free place; the wanted one when there is none. Places lie in steps, so that a marker that had to move
// rests while its target wanders a little.
template <class Test>
Vector2 FindFreePlace(const Edge& edge, Vector2 wanted, const Test& isFree)
{
    constexpr float Step = 8.0f; // pixels
    const float start = std::floor(edge.WayTo(wanted) / Step) * Step;
    for (float way = 0.0f; way < edge.Length() * 0.5f; way += Step)
        for (float side : {way, -way})
            if (const Vector2 place = edge.PlaceAt(start + side); isFree(place))
                return place;
    return wanted;
}

bool IsSeen(const SceneObject& mark)
{
    const auto* image = mark.Get<SpriteImage>();
    return mark.IsActive() && image && image->IsEnabled();
}
}

EdgeMarks::EdgeMarks() = default;

void EdgeMarks::Describe(Fields& fields)
{
    fields("controls", controls)("markLow", markLow)("markHigh", markHigh);
}

void EdgeMarks::LateFrame()
{
    const Vector2 screen{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    taken.clear();
    for (const auto& mark : Object().Children())
    {
        if (!IsSeen(*mark))
            continue;
        if (taken.empty())
            TakeControls();
        auto& object = *mark->Get<TargetMarkObject>();
        const Vector3 seen = FindMarkerPosition(*cameraManager, object.shownTarget.Follow(object.target));
        const Vector2 wanted{seen.x, seen.y};
        const bool isAtEdge = Edge(screen, MarkerEdgeOffset).Contains(wanted);
        const Vector2 place = isAtEdge ? FindPlace(wanted, screen) : FindPlaceInView(wanted, screen);
        mark->SetPosition({place.x, place.y, 0.0f});
        taken.push_back({place + markLow * scale, place + markHigh * scale});
    }
}

void EdgeMarks::TakeControls()
{
    scale = Object().Get<LayoutRect>()->GetCanvas()->ScaleFactor();
    offset = std::max(MarkerEdgeOffset, markHigh.x * scale);
    for (const Ref<LayoutRect>& control : controls)
    {
        if (!control->Object().IsActiveInHierarchy())
            continue;
        const auto corners = control->WorldCorners();
        taken.push_back({{corners[0].x, corners[0].y}, {corners[2].x, corners[2].y}});
    }
}

// At the edge, or in a second row where that is nearer.
Vector2 EdgeMarks::FindPlace(Vector2 wanted, Vector2 screen) const
{
    wanted = {std::clamp(wanted.x, offset, screen.x - offset), std::clamp(wanted.y, offset, screen.y - offset)};
    if (IsFree(wanted))
        return wanted;
    Vector2 best = wanted;
    float bestDistance = std::numeric_limits<float>::infinity();
    for (float row : {0.0f, 1.0f})
    {
        const Edge edge(screen, offset + row * (markHigh.x - markLow.x) * scale);
        const Vector2 place = FindFreePlace(edge, wanted, [this](Vector2 other) { return IsFree(other); });
        if (const float distance = Distance(place, wanted); distance > 0.0f && distance < bestDistance)
        {
            best = place;
            bestDistance = distance;
        }
    }
    return best;
}

// A little higher where that is free. Never aside: there it would mark something else.
Vector2 EdgeMarks::FindPlaceInView(Vector2 wanted, Vector2 screen) const
{
    constexpr float Step = 8.0f; // pixels
    const float highest = std::min(wanted.y + 2.0f * ((markHigh.y - markLow.y) * scale + Step), screen.y - offset);
    for (Vector2 place = wanted; place.y <= highest; place.y += Step)
        if (IsFree(place))
            return place;
    return wanted;
}

bool EdgeMarks::IsFree(Vector2 place) const
{
    const Vector2 low = place + markLow * scale, high = place + markHigh * scale;
    return std::ranges::none_of(
        taken, [&](const Area& area)
        { return low.x < area.high.x && high.x > area.low.x && low.y < area.high.y && high.y > area.low.y; });
}
