#pragma once

#include "Engine/Objects/Delegate.h"

// Calls its owner once a period, on average exactly. The owner ticks it in a callback of its own:
//
//     SlowUpdateProc slowUpdate{{this, &PickupManager::SlowUpdate}, 0.5f, false};
class SlowUpdateProc
{
public:
    // The first call comes with the first tick, or after a whole period.
    SlowUpdateProc(const Delegate<>& slowUpdate, float updateTime, bool invokeWhenFirstUpdate);

    // One tick: calls at most once and makes up for the rest in the following ticks. A negative time stands for the
    // game time of the callback under way, which stands still while the game is paused.
    void ProceedOnFixedUpdate(float deltaTime = -1.0f);

    // Calls at once. The period begins anew, or goes on.
    void CallTick(bool resetTimer);

    // In seconds. During the call a new value already counts for the next one.
    float UpdateTime() const { return updateTime; }
    void SetUpdateTime(float seconds) { updateTime = seconds; }

    // The time since the last call; during a call since the one before.
    float DeltaTime() const { return updateTime - updateCurrentTime; }

private:
    Delegate<> slowUpdate;
    float updateTime;
    float updateCurrentTime; // to the next call; negative when that is overdue
};
