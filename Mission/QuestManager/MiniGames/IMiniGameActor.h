#pragma once

#include "Engine/Objects/TypeKey.h"
#include "Mission/Actor/IPlayerActor.h"

// The settings of one kind of mini-game.
class IMiniGameSettings
{
public:
    virtual ~IMiniGameSettings() = default;
};

class IMiniGameActor : public virtual IPlayerActor
{
public:
    using IPlayerActor::Play; // fails: there is no game

    // None: the actor's own settings.
    virtual void Play(const IMiniGameSettings* settings) = 0;
};

// An actor from which a mini-game can start.
class IAvailableToMiniGame
{
public:
    virtual ~IAvailableToMiniGame() = default;

    // actorType: the class of the mini-game's actor.
    virtual void LaunchMiniGame(const TypeKey& actorType, const IMiniGameSettings* settings) = 0;
};
