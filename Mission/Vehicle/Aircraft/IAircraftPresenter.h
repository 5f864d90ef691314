#pragma once

#include "Mission/Vehicle/IVehiclePresenter.h"

class AircraftVehicleParent;

class IAircraftPresenter : public virtual IPhysicsVehiclePresenter
{
public:
    // None without a model.
    virtual AircraftVehicleParent* GetAircraftVehicle() const = 0;
};

// One that somebody flies.
class IComplexAircraftPresenter : public virtual IAircraftPresenter
{
};

// One that stands about.
class IDummyPhysicsAircraftPresenter : public virtual IAircraftPresenter
{
};
