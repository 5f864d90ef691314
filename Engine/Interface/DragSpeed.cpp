#include "Engine/Interface/DragSpeed.h"

#include "Engine/Time/Time.h"

#include <utility>

void DragSpeed::Dragged(Vector2 step)
{
    hasMoved = true;
    if (Time::UnscaledDelta() > 0.0f)
        speed = Lerp(speed, step / Time::UnscaledDelta(), 0.5f);
}

void DragSpeed::Frame()
{
    constexpr float keptInFrame = 0.5f; // fingers stop for single frames
    if (!std::exchange(hasMoved, false))
        speed *= keptInFrame;
}

Vector2 DragSpeed::Release()
{
    finger = nullptr;
    return std::exchange(speed, {});
}
