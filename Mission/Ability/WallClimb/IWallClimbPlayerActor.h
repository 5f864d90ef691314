#pragma once

#include "Mission/Actor/IPlayerActor.h"

class WallClimbAbilityParametrs;

class IWallClimbPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play; // fails: there is nothing to climb
    virtual void Play(const WallClimbAbilityParametrs& parametrs) = 0;
    virtual void StopClimbing(bool onGround) = 0;

    // The wall that the player sees.
    virtual void WallInfo(const Vector3& normal, float distanceToWall) = 0;

    // The wall ends above: the next jump goes straight up.
    virtual void JumpOnRoof() = 0;
};

// An actor from which a climb can start.
class IAvailableToClimbActor
{
public:
    virtual ~IAvailableToClimbActor() = default;
    virtual bool IsCanStartClimb() const = 0;
    virtual void StartClimb(const WallClimbAbilityParametrs& parametrs) = 0;
};
