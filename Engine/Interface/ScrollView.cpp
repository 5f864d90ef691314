#include "Engine/Interface/ScrollView.h"

#include "Engine/Interface/Canvas.h"
#include "Engine/Time/Time.h"

static const ComponentClass<ScrollView> componentClass{"ScrollView"};

void ScrollView::Describe(Fields& fields)
{
    fields("content", content)("horizontal", horizontal)("vertical", vertical);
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

void ScrollView::SetScrolled(Vector2 distance)
{
    if (!content)
        return;
    const Vector2 view = content->Object().Parent()->Get<LayoutRect>()->Size();
    const Vector2 most = content->Size() - view;
    distance = {std::clamp(distance.x, 0.0f, std::max(0.0f, most.x)),
                std::clamp(distance.y, 0.0f, std::max(0.0f, most.y))};
    const Vector2 step = distance - Scrolled();
    if (!(step == Vector2::Zero))
        content->SetAnchoredPosition(content->AnchoredPosition() +
                                     Vector2{horizontal ? -step.x : 0.0f, vertical ? step.y : 0.0f});
}

void ScrollView::PotentialDrag(Pointer&)
{
    speed = {};
}

void ScrollView::DragBegin(Pointer&)
{
    isDragging = true;
}

void ScrollView::Drag(Pointer& pointer)
{
    const Vector2 step = pointer.delta / Object().Get<LayoutRect>()->GetCanvas()->ScaleFactor();
    SetScrolled(Scrolled() + Vector2{-step.x, step.y});
    if (Time::UnscaledDelta() > 0.0f)
        speed = Lerp(speed, Vector2{-step.x, step.y} / Time::UnscaledDelta(), 0.5f);
}

void ScrollView::DragEnd(Pointer&)
{
    isDragging = false;
}

void ScrollView::Frame()
{
    constexpr float slowest = 10.0f;
    constexpr float keptInSecond = 0.05f;
    if (isDragging || speed == Vector2::Zero)
        return;
    SetScrolled(Scrolled() + speed * Time::UnscaledDelta());
    speed *= std::pow(keptInSecond, Time::UnscaledDelta());
    if (speed.Length() < slowest)
        speed = {};
}
