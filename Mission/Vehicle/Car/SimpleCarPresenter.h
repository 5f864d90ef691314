#pragma once

#include "Mission/Vehicle/Car/CarPresenter.h"

// A car in traffic, which is moved along its road by hand.
class SimpleCarPresenter final : public CarPresenter, public ISimpleCarPresenter
{
public:
    SceneObject& GetFullStopForwardSensor() const override { return *fullStopForwardSensor; }
    SceneObject& GetFullStopLeftSensor() const override { return *fullStopLeftSensor; }
    SceneObject& GetFullStopRightSensor() const override { return *fullStopRightSensor; }
    SceneObject& GetDecelerationForwardSensor() const override { return *decelerationForwardSensor; }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> fullStopForwardSensor;
    Ref<SceneObject> fullStopLeftSensor;
    Ref<SceneObject> fullStopRightSensor;
    Ref<SceneObject> decelerationForwardSensor;
};
