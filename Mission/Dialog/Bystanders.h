#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Animation/Animator.h"

#include <map>
#include <vector>

class IBaseNPCPresenter;
class INPCManager;
class IPedestrianManager;
class IPlayerManager;

// Everybody in the city, the player too, while the game stands still for somebody's words: they come to a stop, breathe
// and look round.
class Bystanders
{
public:
    Bystanders();
    ~Bystanders();

    void Wake();

    // In each frame until they rest.
    void Update();
    void Rest();

private:
    void Add(Animator& animator);

    Inject<INPCManager> npcManager;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<IPlayerManager> playerManager;

    std::vector<Ref<Animator>> awake;
    std::map<int, IBaseNPCPresenter*> presenters; // a buffer
};
