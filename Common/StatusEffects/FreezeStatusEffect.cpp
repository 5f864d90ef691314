/*
 * Freezes the target to a depth that grows with renewals and fades as time runs out.
 * InitStatusEffect sets the times and sends the first amount, ResetStatusEffect moves the end, and
 * each physics step sends a new amount until no time is left.
 */
#include "Common/StatusEffects/StatusEffectController.h"
#include "Engine/Time/Time.h"

#include <algorithm>

namespace
{
constexpr double MaxDuration = 15.0; // seconds, however often it is renewed
constexpr float FreezeEffectStep = 0.1f;

// Freezes at once and thaws slowly. Each renewal freezes deeper.
class FreezeStatusEffectController final
    : public StatusEffectController<FreezeStatusEffectInfo, FreezeStatusEffectStuff>
{
public:
    void InitStatusEffect(int targetID, int ownerID, const StatusEffectInfo& newInfo, IUniversalDialer& newDialer,
                          const Vector3& effectPos) override
    {
        StatusEffectController::InitStatusEffect(targetID, ownerID, newInfo, newDialer, effectPos);
        // Controllers serve again for later targets, so the depth must start over here.
        freezeEffect = FreezeEffectStep;
        startTime = Time::Now();
        endTime = startTime + info->durationTime;
        stuff.freezeAmount = info->freezeCurve.Evaluate(freezeEffect);
        Receiver().UpdateStatusEffect(stuff);
    }

    void ResetStatusEffect() override
    {
        // startTime stays, which keeps renewals within MaxDuration. With a duration of 5, a
        // renewal after 12 seconds puts the end at 17, yet only 3 seconds remain.
        endTime = Time::Now() + info->durationTime;
        freezeEffect = std::min(freezeEffect + FreezeEffectStep, 1.0f);
        stuff.freezeAmount = info->freezeCurve.Evaluate(freezeEffect);
    }

    void FixedUpdateStatusEffect() override
    {
        const double left = std::min(endTime, startTime + MaxDuration) - Time::Now();
        isComplete = left <= 0.0;
        if (isComplete)
            return;
        // With a duration of 5 and a depth of 0.2, 2.5 seconds left read the curve at 0.1. A
        // duration of 0 has completed above, so it never divides here.
        stuff.freezeAmount = info->freezeCurve.Evaluate(static_cast<float>(left / info->durationTime) * freezeEffect);
        Receiver().UpdateStatusEffect(stuff);
    }

private:
    double startTime = 0.0;
    double endTime = 0.0;
    float freezeEffect = 0.0f; // its depth, 0 to 1
};
}

std::unique_ptr<IStatusEffectController> FreezeStatusEffectInfo::GetController() const
{
    return std::make_unique<FreezeStatusEffectController>();
}
