#pragma once

#include "Common/StatusEffects/StatusEffectController.h"
#include "Engine/Time/Time.h"

// An effect that acts on its target again and again for some time, first in its first physics step.
template <class InfoType, class StuffType>
class TickingStatusEffectController : public StatusEffectController<InfoType, StuffType>
{
public:
    void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& newInfo, IUniversalDialer& newDialer,
                          const Vector3& effectPos) override
    {
        StatusEffectController<InfoType, StuffType>::InitStatusEffect(targetID, ownerID, newInfo, newDialer, effectPos);
        timeToTick = 0.0f;
        ResetStatusEffect();
    }

    // Lasts longer, at the same rhythm.
    void ResetStatusEffect() override
    {
        endTime = Time::Now() + this->info->durationTime;
        this->isComplete = false;
    }

    void FixedUpdateStatusEffect() override
    {
        if (timeToTick <= 0.0f)
        {
            timeToTick += this->info->ticDeltaTime;
            Tick();
        }
        timeToTick -= Time::Delta();
        if (Time::Now() >= endTime)
            this->isComplete = true;
    }

protected:
    virtual void Tick() { this->Receiver().UpdateStatusEffect(this->stuff); }

private:
    double endTime = 0.0;
    float timeToTick = 0.0f;
};
