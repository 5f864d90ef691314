#pragma once

#include "Bindero/Core/Inject.h"

#include <vector>

class IAircraftPlayerActor;
class IBoardingPlayerActor;
class IGoToCarPlayerActor;
class IHelicopterPlayerActor;
class ITankPlayerActor;
class IVehicleManager;
class SceneObject;

// How the player gets into vehicles, for the modes in which one may.
class VehicleBoarding
{
public:
    VehicleBoarding();
    ~VehicleBoarding();

    bool IsPossible(int vehicleId) const;

    // Of those that the player can take here the one that is nearest and that he faces most; -1 for none.
    int ChooseFrom(const std::vector<int>& vehicleIds, const SceneObject& player) const;

    // At once into parked tanks, helicopters and aircraft, through the door into others.
    IBoardingPlayerActor& ActorFor(int vehicleId) const;

private:
    IVehicleManager* FindOwner(int vehicleId) const;

    InjectAll<IVehicleManager> vehicleManagers;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ITankPlayerActor> tankPlayerActor;
    Inject<IHelicopterPlayerActor> helicopterPlayerActor;
    Inject<IAircraftPlayerActor> aircraftPlayerActor;
};
