#pragma once

#include "Bindero/Core/Inject.h"

class IAircraftPlayerActor;
class IBoardingPlayerActor;
class IGoToCarPlayerActor;
class IHelicopterPlayerActor;
class ITankPlayerActor;
class IVehicleManager;

// How the player gets into vehicles, for the modes in which one may.
class VehicleBoarding
{
public:
    VehicleBoarding();
    ~VehicleBoarding();

    bool IsPossible(int vehicleId) const;

    // At once into tanks, helicopters and aircraft, through the door into others.
    IBoardingPlayerActor& ActorFor(int vehicleId) const;

private:
    IVehicleManager* FindOwner(int vehicleId) const;

    InjectAll<IVehicleManager> vehicleManagers;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ITankPlayerActor> tankPlayerActor;
    Inject<IHelicopterPlayerActor> helicopterPlayerActor;
    Inject<IAircraftPlayerActor> aircraftPlayerActor;
};
