#include "Common/SlowUpdate/SlowUpdateProc.h"

#include "Engine/Time/Time.h"

SlowUpdateProc::SlowUpdateProc(const Delegate<>& slowUpdate, float updateTime, bool invokeWhenFirstUpdate)
    : slowUpdate(slowUpdate), updateTime(updateTime), updateCurrentTime(invokeWhenFirstUpdate ? 0.0f : updateTime)
{
}

void SlowUpdateProc::ProceedOnFixedUpdate(float deltaTime)
{
    if (updateCurrentTime <= 0.0f)
    {
        slowUpdate();
        updateCurrentTime += updateTime;
    }
    updateCurrentTime -= deltaTime < 0.0f ? Time::Delta() : deltaTime;
}

void SlowUpdateProc::CallTick(bool resetTimer)
{
    slowUpdate();
    if (resetTimer)
        updateCurrentTime = updateTime;
}
