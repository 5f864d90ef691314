/*
 * Plays a clip by binding its fields, then adding and applying them at the current time on each
 * frame until the end.
 */
#include "Engine/Animation/Timeline.h"

#include "Engine/Animation/AnimationClip.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Time/Time.h"

static const ComponentClass<Timeline> componentClass{"Timeline"};

void Timeline::Describe(Fields& description)
{
    description("clip", clip);
}

float Timeline::Duration() const
{
    return clip ? clip->Length() : 0.0f;
}

void Timeline::Play()
{
    // A second Play first gives back what the earlier one bound.
    Stop();
    if (!clip)
        return;
    isStarted = true;
    time = 0.0f;
    fields.Bind(Object(), *clip);
    Show();
}

void Timeline::Stop()
{
    isStarted = false;
    fields.Release();
}

void Timeline::Frame()
{
    if (!IsPlaying())
        return;
    // Stopping exactly at the end shows the last pose once, then IsPlaying is false.
    time = std::min(time + Time::UnscaledDelta(), Duration());
    Show();
}

void Timeline::Show()
{
    fields.Add(*clip, time, 1.0f);
    fields.FinishLayer(1.0f);
    fields.Apply();
}
