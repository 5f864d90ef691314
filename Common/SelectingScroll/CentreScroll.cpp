#include "Common/SelectingScroll/CentreScroll.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Objects/SceneObject.h"
#include "Engine/Time/Time.h"

#include <algorithm>
#include <cmath>

void CentreScroll::Describe(Fields& fields)
{
    fields("direction", direction)("spacing", spacing)("smoothTime", smoothTime)("loopThreshold", loopThreshold);
}

float CentreScroll::Along(Vector2 vector) const
{
    return direction == ScrollDirection::Horizontal ? vector.x : vector.y;
}

float CentreScroll::Pitch() const
{
    return (items.empty() || !items.front() ? 0.0f : Along(items.front()->Size())) + spacing;
}

// With fewer items than fill the view, a loop would show gaps.
bool CentreScroll::IsLooped() const
{
    return Count() >= loopThreshold &&
           static_cast<float>(Count() - 1) * Pitch() >= Along(Object().Get<LayoutRect>()->Size());
}

int CentreScroll::IndexOf(const LayoutRect* item) const
{
    const auto found = std::ranges::find_if(items, [&](const auto& other) { return other == item; });
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

int CentreScroll::Nearest(float wanted) const
{
    if (items.empty())
        return 0;
    const int index = RoundToInt(wanted);
    return IsLooped() ? (index % Count() + Count()) % Count() : std::clamp(index, 0, Count() - 1);
}

void CentreScroll::SetRow(std::vector<LayoutRect*> newItems)
{
    items.assign(newItems.begin(), newItems.end());
    current = 0;
    place = target = speed = 0.0f;
    isDragging = false;
    placedAt = -1.0f;
    Place();
}

bool CentreScroll::IsRow(const std::vector<LayoutRect*>& others) const
{
    return std::ranges::equal(items, others, [](const auto& item, const LayoutRect* other) { return item == other; });
}

void CentreScroll::GlideTo(int index)
{
    if (index < 0 || index >= Count())
        return;
    current = index;
    target = static_cast<float>(index);
    if (!IsLooped())
        return;
    const float count = static_cast<float>(Count());
    target += std::round((place - target) / count) * count;
}

void CentreScroll::ScrollAllItems()
{
    place = static_cast<float>(std::max(0, Count() - 1));
    Place();
}

void CentreScroll::Pass(int index)
{
    if (index == current)
        return;
    current = index;
    Passed(index);
}

void CentreScroll::PotentialDrag(Pointer& pointer)
{
    if (CanDrag())
        finger.Hold(pointer);
}

void CentreScroll::DragBegin(Pointer&)
{
    isDragging = CanDrag();
}

void CentreScroll::Drag(Pointer& pointer)
{
    if (!isDragging || items.empty())
        return;
    float step = Along(pointer.delta) / Object().Get<LayoutRect>()->GetCanvas()->ScaleFactor() / Pitch();
    if (direction == ScrollDirection::Horizontal)
        step = -step;
    const float last = static_cast<float>(Count() - 1);
    if (!IsLooped() && ((place < 0.0f && step < 0.0f) || (place > last && step > 0.0f)))
        step *= 0.3f;
    finger.Dragged({step, 0.0f});
    place += step;
    target = place;
    Pass(Nearest(place));
}

void CentreScroll::DragEnd(Pointer&)
{
    if (!isDragging)
        return;
    isDragging = false;
    constexpr float glideTime = 0.25f; // how far a flick goes
    speed = finger.Release().x;
    const int index = Nearest(place + speed * glideTime);
    const float wanted = std::round(place + speed * glideTime);
    Pass(index);
    target = IsLooped() ? wanted : static_cast<float>(index);
    Chosen(index);
}

void CentreScroll::WheelTurned(float notches)
{
    if (!CanDrag() || items.empty() || notches == 0.0f)
        return;
    const float wanted = target - (notches > 0.0f ? 1.0f : -1.0f);
    const int index = Nearest(wanted);
    target = IsLooped() ? wanted : static_cast<float>(index);
    if (index == current)
        return;
    Pass(index);
    Chosen(index);
}

void CentreScroll::Frame()
{
    finger.Frame();
    if (!finger.IsHeld() && place != target)
    {
        place = SmoothDamp(place, target, speed, smoothTime, Time::UnscaledDelta());
        if (std::abs(place - target) < 0.002f)
        {
            place = target = IsLooped() ? Repeat(target, static_cast<float>(Count())) : target;
            speed = 0.0f;
        }
    }
    Place();
}

void CentreScroll::Place()
{
    const float pitch = Pitch();
    if (items.empty() || (place == placedAt && pitch == placedPitch))
        return;
    placedAt = place;
    placedPitch = pitch;
    const bool isLooped = IsLooped();
    const float count = static_cast<float>(Count());
    for (int i = 0; i < Count(); ++i)
    {
        if (!items[i])
            continue;
        float away = static_cast<float>(i) - place;
        if (isLooped)
            away = Repeat(away + count * 0.5f, count) - count * 0.5f;
        const Vector2 centre{0.5f, 0.5f};
        if (!(items[i]->AnchorMin() == centre && items[i]->AnchorMax() == centre))
            items[i]->SetAnchors(centre, centre);
        const Vector2 middle =
            direction == ScrollDirection::Horizontal ? Vector2{away * pitch, 0.0f} : Vector2{0.0f, -away * pitch};
        items[i]->SetAnchoredPosition(middle + items[i]->Size() * (items[i]->Pivot() - centre));
    }
}
