#pragma once

#include "Mission/Vehicle/Car/PhysicsCarPresenter.h"

// A car that somebody drives.
class ComplexCarPresenter : public PhysicsCarPresenter, public virtual IComplexCarPresenter
{
public:
    void DeInit() override;
    void Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass, int newId,
               float freezeAmount) override;

    VehicleSensor& GetFrontSensor() const override { return *frontSensor; }
    VehicleSensor& GetLeftSensor() const override { return *leftSensor; }
    VehicleSensor& GetLeftSideSensor() const override { return *leftSideSensor; }
    VehicleSensor& GetRightSensor() const override { return *rightSensor; }
    VehicleSensor& GetRightSideSensor() const override { return *rightSideSensor; }
    void SetActiveAllSensors(bool active) override;

    void Describe(Fields& fields) override;

protected:
    bool IsComplex() const override { return true; }

private:
    // Set by designers
    Ref<VehicleSensor> frontSensor;
    Ref<VehicleSensor> leftSensor;
    Ref<VehicleSensor> leftSideSensor;
    Ref<VehicleSensor> rightSensor;
    Ref<VehicleSensor> rightSideSensor;
};
