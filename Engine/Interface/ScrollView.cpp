#include "Engine/Interface/ScrollView.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Time/Time.h"

static const ComponentClass<ScrollView> componentClass{"ScrollView"};

void ScrollView::Describe(Fields& fields)
{
    fields("content", content)("bar", bar)("horizontal", horizontal)("vertical", vertical);
}

Vector2 ScrollView::Scrolled() const
{
    const LayoutRect* around = content ? content->Object().Parent()->Get<LayoutRect>() : nullptr;
    if (!around)
        return {};
    const Rect view = around->LocalRect();
    const Rect inner = content->LocalRect();
    const Vector3& position = content->Object().LocalPosition();
    return {view.x - position.x - inner.x, position.y + inner.Top() - view.Top()};
}

Vector2 ScrollView::ViewSize() const
{
    return content->Object().Parent()->Get<LayoutRect>()->Size();
}

Vector2 ScrollView::Most() const
{
    const Vector2 most = content->Size() - ViewSize();
    return {std::max(0.0f, most.x), std::max(0.0f, most.y)};
}

void ScrollView::SetScrolled(Vector2 distance)
{
    if (!content)
        return;
    const Vector2 most = Most();
    speed = {};
    Move({std::clamp(distance.x, 0.0f, most.x), std::clamp(distance.y, 0.0f, most.y)});
}

void ScrollView::Move(Vector2 distance)
{
    const Vector2 step = distance - Scrolled();
    if (!(step == Vector2::Zero))
        content->SetAnchoredPosition(content->AnchoredPosition() +
                                     Vector2{horizontal ? -step.x : 0.0f, vertical ? step.y : 0.0f});
}

void ScrollView::PotentialDrag(Pointer& pointer)
{
    speed = {};
    finger.Hold(pointer);
}

namespace
{
// Beyond an end the content follows the finger ever less.
float SoftStep(float place, float step, float most, float view)
{
    const float beyond = place < 0.0f ? -place : std::max(0.0f, place - most);
    const bool isOutwards = place < 0.0f ? step < 0.0f : step > 0.0f;
    constexpr float softness = 3.0f;
    return beyond > 0.0f && isOutwards ? step * 0.5f * Clamp01(1.0f - softness * beyond / view) : step;
}

// Glides on, and back from beyond an end.
float Glide(float place, float& speed, float most)
{
    constexpr float slowest = 10.0f;
    constexpr float keptInSecond = 0.05f;
    constexpr float returnTime = 0.08f;
    const float delta = Time::UnscaledDelta();
    if (const float end = std::clamp(place, 0.0f, most); end != place)
    {
        const float next = SmoothDamp(place, end, speed, returnTime, delta);
        if (std::abs(next - end) > 0.5f)
            return next;
        speed = 0.0f;
        return end;
    }
    place += speed * delta;
    speed *= std::pow(keptInSecond, delta);
    if (std::abs(speed) < slowest)
        speed = 0.0f;
    return place;
}
}

void ScrollView::Drag(Pointer& pointer)
{
    if (!content)
        return;
    const Vector2 moved = pointer.delta / Object().Get<LayoutRect>()->GetCanvas()->ScaleFactor();
    const Vector2 place = Scrolled();
    const Vector2 most = Most();
    const Vector2 view = ViewSize();
    const Vector2 step{horizontal ? SoftStep(place.x, -moved.x, most.x, view.x) : 0.0f,
                       vertical ? SoftStep(place.y, moved.y, most.y, view.y) : 0.0f};
    finger.Dragged(step);
    Move(place + step);
}

void ScrollView::DragEnd(Pointer&)
{
    speed = finger.Release();
}

void ScrollView::WheelTurned(float notches)
{
    constexpr float notchSpeed = 700.0f; // a notch goes about a row
    const float step = -notches * notchSpeed;
    speed += vertical ? Vector2{0.0f, step} : Vector2{step, 0.0f};
}

void ScrollView::Frame()
{
    if (!content)
        return;
    finger.Frame();
    if (!finger.IsHeld())
    {
        const Vector2 place = Scrolled();
        const Vector2 most = Most();
        Move({horizontal ? Glide(place.x, speed.x, most.x) : place.x,
              vertical ? Glide(place.y, speed.y, most.y) : place.y});
    }
    if (bar)
        ShowBar();
}

void ScrollView::ShowBar()
{
    const int axis = vertical ? 1 : 0;
    const auto along = [&](Vector2 vector) { return axis == 1 ? vector.y : vector.x; };
    const float length = along(content->Size());
    const float view = along(ViewSize());
    const bool isLonger = length > view + 1.0f;
    if (bar->Object().IsActive() != isLonger)
        bar->Object().SetActive(isLonger);
    if (!isLonger)
        return;
    const float first = Clamp01(along(Scrolled()) / length);
    const float last = Clamp01((along(Scrolled()) + view) / length);
    const Vector2 low = axis == 1 ? Vector2{bar->AnchorMin().x, 1.0f - last} : Vector2{first, bar->AnchorMin().y};
    const Vector2 high = axis == 1 ? Vector2{bar->AnchorMax().x, 1.0f - first} : Vector2{last, bar->AnchorMax().y};
    if (!(bar->AnchorMin() == low && bar->AnchorMax() == high))
        bar->SetAnchors(low, high);
}
