/*
 * Defines two presenters that reach the flight model in the same way and differ in their interface
 * and in the answer of IsComplex. Both are registered here under their own names, and other code
 * meets them through the interfaces.
 */
#include "Mission/Vehicle/Aircraft/AircraftModelHelper.h"
#include "Mission/Vehicle/Aircraft/IAircraftPresenter.h"
#include "Mission/Vehicle/FlyingPresenter.h"

class AircraftPresenter : public FlyingPresenter<AircraftModelHelper>, public virtual IAircraftPresenter
{
public:
    // The model's parts may be missing, so they are tested before the vehicle is read from them.
    AircraftVehicleParent* GetAircraftVehicle() const override { return Parts() ? Parts()->vehicle.Get() : nullptr; }
};

class ComplexAircraftPresenter final : public AircraftPresenter, public IComplexAircraftPresenter
{
    bool IsComplex() const override { return true; }
};

class DummyPhysicsAircraftPresenter final : public AircraftPresenter, public IDummyPhysicsAircraftPresenter
{
    bool IsComplex() const override { return false; }
};

static const ComponentClass<ComplexAircraftPresenter> complexClass{"ComplexAircraftPresenter"};
static const ComponentClass<DummyPhysicsAircraftPresenter> physicsClass{"DummyPhysicsAircraftPresenter"};
