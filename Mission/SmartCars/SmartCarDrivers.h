#pragma once

#include "Bindero/Core/Inject.h"
#include "Mission/SmartCars/Behaviour/CarBehaviourGraph.h"

#include <vector>

class BinderoContext;
class IDatabaseManager;
class INPCShootManager;
class IPlayerManager;
class ISoundManager;
class IStatusEffectManager;
struct CarContainer;

// Drives the smart cars: how each behaves, and what it fires.
class SmartCarDrivers final
{
public:
    SmartCarDrivers();

    // The car has got its body and its record.
    void TakeWheel(CarContainer& car) const;

    // What suits the state that it is in. The crew is in its seats.
    void ChooseBehaviour(CarContainer& car) const;

    // Fails when designers made no such behaviour.
    void SetBehaviour(CarContainer& car, CarBehaviourType type) const;

    // Each physics step.
    void Drive(CarContainer& car) const;

    void Describe(Fields& fields) { fields.Entries("carBehaviours", carBehaviours); }

private:
    void Arm(CarContainer& car) const;
    CarBehaviour FindBehaviour(CarBehaviourType type) const;

    std::vector<CarBehaviour> carBehaviours; // set by designers; the first one of a type counts

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<INPCShootManager> npcShootManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISoundManager> soundManager;
    Inject<IStatusEffectManager> statusEffectManager;
};
