#pragma once

#include "Engine/Time/Time.h"

// Tells its owner whether a period of real time has passed, also while the game is paused. The first one has passed at
// once.
class TimeUnScaledTimer
{
public:
    explicit TimeUnScaledTimer(float periodInSeconds) : periodInSeconds(periodInSeconds) {}

    bool IsTimeToAction() const { return Time::UnscaledNow() > nextActivationTime; }
    void ResetTime() { nextActivationTime = Time::UnscaledNow() + periodInSeconds; }

private:
    float periodInSeconds;
    double nextActivationTime = 0.0;
};
