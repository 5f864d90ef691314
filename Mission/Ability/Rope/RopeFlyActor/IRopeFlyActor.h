#pragma once

#include "Mission/Actor/IPlayerActor.h"

#include <functional>

class RopeVisualController;

// An actor from which a rope can be shot.
class IAvailableToRopeShootActor
{
public:
    virtual ~IAvailableToRopeShootActor() = default;
    virtual void OnRopeShootStart(const Vector3& target) = 0;
    virtual bool IsRopeShotAnimationComplite() const = 0;
    virtual void AbortRopeShot() = 0;
    virtual void OnRopeShootStop() = 0;
    virtual bool IsCanStartRopeShoot() const = 0;
    virtual bool IsCanStartRopeFly() const = 0;
    virtual void StartRopeFly(const Vector3& target, const Vector3& surfaceNormal,
                              RopeVisualController& ropeVisualControllerInstance) = 0;
    virtual void OnRopeShotFailed(const Vector3& target, RopeVisualController& ropeVisualControllerInstance) = 0;
};

// Pulled by a rope.
class IRopeFlyActor : public virtual IPlayerActor, public virtual IAvailableToRopeShootActor
{
public:
    using IPlayerActor::Play; // fails: there is nowhere to fly
    virtual void Play(const Vector3& target, const Vector3& surfaceNormal, std::function<void()> endAction) = 0;
    virtual void StopProcess() = 0;
};
