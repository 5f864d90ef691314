#pragma once

#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/VehiclePresenter.h"

class CarModelHelper;

class CarPresenter : public VehiclePresenter, public virtual ICarPresenter
{
public:
    void DeInit() override;
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    CarVehicleParent* GetCarVehicle() const override;
    VehiclePart* GetBackLights() const override;
    SceneObject* GetWayPointSensorTransform() const override;

protected:
    // Whether the car can be driven, with all its colliders.
    virtual bool IsComplex() const { return false; }

private:
    CarModelHelper* carVehicleModelInstance = nullptr;
};
