#pragma once

#include "Common/StatusEffects/IStatusEffectReceiverManager.h"

// An actor that holds a vehicle.
class IPlayerActorWithVehicle : public virtual IStatusEffectReceiverManager
{
public:
    virtual bool IsVehicleInited() const = 0;
    virtual bool IsVehicleAlive() const = 0;
    virtual float GetVehicleHP() const = 0;
    virtual float GetVehicleMaxHP() const = 0;
    virtual void RepairVehicle(float amount) = 0;

    // Whether the player can fire the weapons that he carries from it.
    virtual bool CanUseOwnWeapons() const = 0;

    virtual void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) = 0;
};
