#pragma once

#include "Mission/NPC/SitNPC.h"

#include <vector>

class BinderoContext;
class INPCManager;
class IPoolManager;
class IVehiclePresenter;
class SceneObject;
class VehicleStatus;

// The people in a vehicle, as one sees them. What they are is in the vehicle's record.
class VehicleCrew
{
public:
    // Puts everybody whom the record knows into the seats.
    void Seat(BinderoContext& context, const SceneObject& presenter, const VehicleStatus& status,
              IVehiclePresenter& newVehicle);

    // The vehicle has got another body.
    void MoveTo(IVehiclePresenter& newVehicle);

    bool IsEmpty() const;
    int SeatCount() const { return static_cast<int>(seats.size()); }

    // None on a free seat.
    TransportNPCPresenter* At(int seat) const;

    // -1 for somebody who isn't in it.
    int SeatOf(int npcId) const;

    // Nobody is seen any more; the record still knows them.
    void ReturnToPool(IPoolManager& poolManager);

    // From now on they live on their own, or fall down.
    void Leave(int seat, VehicleStatus& status, INPCManager& npcManager, IPoolManager& poolManager, bool falls);
    void AllFallOut(VehicleStatus& status, INPCManager& npcManager, IPoolManager& poolManager);

private:
    // Gives the body without the seated presenter. Shots pass through the seat now.
    SceneObject& TakeModel(int seat, IPoolManager& poolManager);

    std::vector<SitNPC> seats;
    IVehiclePresenter* vehicle = nullptr; // that they sit in
};
