#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/Ability/Rope/RopeFlyActor/IRopeFlyActor.h"

class IPlayerManager;

// What the modes share that can throw a rope: the body turns to the target, without looking up or down, and reaches
// out.
class RopeThrower : public virtual IAvailableToRopeShootActor
{
public:
    RopeThrower();
    ~RopeThrower() override;

    void OnRopeShootStart(const Vector3& target) override;
    bool IsRopeShotAnimationComplite() const override;
    void AbortRopeShot() override;
    void OnRopeShootStop() override {}
    bool IsCanStartRopeShoot() const override { return true; }
    bool IsCanStartRopeFly() const override { return true; }
    void OnRopeShotFailed(const Vector3&, RopeVisualController&) override {}

protected:
    // What ends a flight along this rope.
    static std::function<void()> LetGoOf(RopeVisualController& rope);

private:
    Inject<IPlayerManager> thrower;
};
