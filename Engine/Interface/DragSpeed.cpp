#include "Engine/Interface/DragSpeed.h"

#include "Engine/Time/Time.h"

#include <utility>

// Fingers stop for single frames, so the speed outlasts them: half of it remains after a sixtieth of a second.
static float ForgottenInFrame()
{
    return ShareInFrame(0.5f, Time::UnscaledDelta());
}

void DragSpeed::Dragged(Vector2 step)
{
    hasMoved = true;
    if (Time::UnscaledDelta() > 0.0f)
        speed = Lerp(speed, step / Time::UnscaledDelta(), ForgottenInFrame());
}

void DragSpeed::Frame()
{
    if (!std::exchange(hasMoved, false))
        speed = Lerp(speed, Vector2::Zero, ForgottenInFrame());
}

Vector2 DragSpeed::Release()
{
    finger = nullptr;
    return std::exchange(speed, {});
}
