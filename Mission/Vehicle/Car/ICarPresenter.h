#pragma once

#include "Mission/Vehicle/IVehiclePresenter.h"

class CarVehicleParent;
class VehiclePart;
class VehicleSensor;

class ICarPresenter : public virtual IVehiclePresenter
{
public:
    // None without a model.
    virtual CarVehicleParent* GetCarVehicle() const = 0;
    virtual VehiclePart* GetBackLights() const = 0;
    virtual SceneObject* GetWayPointSensorTransform() const = 0;
};

class IPhysicsCarPresenter : public virtual ICarPresenter, public virtual IPhysicsVehiclePresenter
{
public:
    // How fast the body may be pushed out of what it is stuck in, in metres a second.
    virtual void SetMaxDepenetrationVelocity(float velocity) = 0;
    virtual void ResetMaxDepenetrationVelocity() = 0;
};

// One that can be driven.
class IComplexCarPresenter : public virtual IPhysicsCarPresenter
{
public:
    virtual VehicleSensor& GetFrontSensor() const = 0;
    virtual VehicleSensor& GetLeftSensor() const = 0;
    virtual VehicleSensor& GetLeftSideSensor() const = 0;
    virtual VehicleSensor& GetRightSensor() const = 0;
    virtual VehicleSensor& GetRightSideSensor() const = 0;
    virtual void SetActiveAllSensors(bool active) = 0;
};

// One that stands about and is knocked about.
class IDummyPhysicsCarPresenter : public virtual IPhysicsCarPresenter
{
};

// One that is moved along a road by hand.
class ISimpleCarPresenter : public virtual ICarPresenter
{
};
