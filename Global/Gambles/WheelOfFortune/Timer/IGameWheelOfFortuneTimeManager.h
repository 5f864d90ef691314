#pragma once

#include "Bindero/Core/IBean.h"

// How long the player has played without a wheel of fortune, in seconds of real time.
class IGameWheelOfFortuneTimeManager : public virtual IPostResolved
{
public:
    // Whether a wheel has opened since the game was started.
    virtual bool FirstGamePlayed() const = 0;
    virtual void SetFirstGamePlayed(bool played) = 0;

    // 0 until the tutorial is over.
    virtual float GetWheelTimer() const = 0;
    virtual void ResetWheelTimer() = 0;

    // From now on the timer counts up from this.
    virtual void AddExtraTime(float extraTime) = 0;
};
