#pragma once

#include "Engine/Time/Time.h"

// Lets a weapon fire at its rate, whatever the length of frames and physics steps.
class ShotCoolDown
{
public:
    bool IsOver() const { return Time::PhysicsNow() >= nextShotTime; }

    // Told with each shot, and the seconds from one to the next.
    void Start(float delay)
    {
        // What a shot came late, the next one comes sooner: steps would round the rate down else.
        const bool isContinuous = Time::PhysicsNow() - nextShotTime < Time::Delta() + Time::Step();
        nextShotTime = (isContinuous ? nextShotTime : Time::PhysicsNow()) + delay;
    }

private:
    double nextShotTime = 0.0; // of physics; between two steps where the weapon fires that fast
};
