#pragma once

#include "Mission/Actor/IPlayerActor.h"

class IRagdollPlayerActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play;

    // Falls with a push, and hands over to another actor than the one on foot after standing up.
    virtual void Play(IPlayerActor* actorAfterStandUp, const Vector3& velocity) = 0;

    // A moment in which the next blast doesn't throw him down again.
    virtual bool HasJustRisen() const = 0;

    // Asked and told by what lets the body stand up.
    virtual bool IsRagdollCanWakeUp() const = 0;
    virtual void RagdollEndStandUp() = 0;
    virtual void RagdollFailWakeupAttempt() = 0;
};
