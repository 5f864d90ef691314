#pragma once

#include "Mission/Actor/IPlayerActor.h"

class ComponentClassInfo;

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
    virtual void LaunchMiniGame(const ComponentClassInfo& actorType, const IMiniGameSettings* settings) = 0;
};
