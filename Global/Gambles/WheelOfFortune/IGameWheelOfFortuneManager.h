#pragma once

#include "Bindero/Core/IBean.h"

class IWheelOfFortuneManager : public virtual IPostResolved
{
public:
    // An ad that doubles the prize.
    virtual bool IsRewardReady() const = 0;
    virtual void GetReward(bool doubleReward) = 0;
    virtual void StopFortuneWheel() = 0;
    virtual void StartWheel() = 0;
    virtual void CloseWheel() = 0;
    virtual bool IsFirstPlayed() const = 0;

    // The advertisement that pays for this wheel was asked for.
    virtual bool IsInterstitialShowed() const = 0;
};

// The wheel that comes up now and then while one plays.
class IGameWheelOfFortuneManager : public virtual IWheelOfFortuneManager
{
public:
    virtual void SetBlockStatus(bool blocked) = 0;

    // Keeps it away for the next seconds.
    virtual void AddExtraTimeIfNeeded() = 0;
    virtual bool IsWheelActive() const = 0;
};

class IGameWheelOfFortuneTimeManager : public virtual IPostResolved
{
public:
    virtual bool FirstGamePlayed() const = 0;
    virtual void SetFirstGamePlayed(bool played) = 0;

    // Seconds of real time since the last one.
    virtual float GetWheelTimer() const = 0;
    virtual void ResetWheelTimer() = 0;

    // Sets what the timer reads.
    virtual void AddExtraTime(float extraTime) = 0;
};
