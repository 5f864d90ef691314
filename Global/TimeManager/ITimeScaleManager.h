#pragma once

#include "Bindero/Core/IBean.h"

// Marks what pauses or slows the game.
class ITimeScaleChanger : public virtual Tracked
{
};

// Game time stands still or runs slowly as long as somebody wants it to. The last request decides.
class ITimeScaleManager : public virtual IBean
{
public:
    virtual void Pause(ITimeScaleChanger& changer) = 0;

    // Time runs on when nobody else holds it.
    virtual void Resume(ITimeScaleChanger& changer) = 0;

    // Half speed. Each call needs a Resume of its own.
    virtual void ReduceTimeScale(ITimeScaleChanger& changer) = 0;

    virtual bool IsPause() const = 0;
};
