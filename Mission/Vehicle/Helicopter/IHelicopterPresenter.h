#pragma once

#include "Mission/Vehicle/IVehiclePresenter.h"

class HelicopterVehicleParent;

class IHelicopterPresenter : public virtual IPhysicsVehiclePresenter
{
public:
    // None without a model; the blades are empty then.
    virtual HelicopterVehicleParent* GetHelicopterVehicle() const = 0;
    virtual std::span<const Ref<SceneObject>> GetSmallBlades() const = 0;
    virtual std::span<const Ref<SceneObject>> GetBigBlades() const = 0;
};

// One that somebody flies.
class IComplexHelicopterPresenter : public virtual IHelicopterPresenter
{
};

// One that stands about.
class IDummyPhysicsHelicopterPresenter : public virtual IHelicopterPresenter
{
};
