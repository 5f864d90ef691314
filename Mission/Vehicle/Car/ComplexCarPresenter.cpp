#include "Mission/Vehicle/Car/ComplexCarPresenter.h"

#include "Engine/Data/RequiredFields.h"
#include "Mission/Vehicle/VehicleSensor.h"

static const ComponentClass<ComplexCarPresenter> componentClass{"ComplexCarPresenter"};

void ComplexCarPresenter::Describe(Fields& fields)
{
    PhysicsCarPresenter::Describe(fields);
    Required(fields)("frontSensor", frontSensor)("leftSensor", leftSensor)("leftSideSensor", leftSideSensor);
    Required(fields)("rightSensor", rightSensor)("rightSideSensor", rightSideSensor);
}

void ComplexCarPresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette,
                                float mass, int newId, float freezeAmount)
{
    PhysicsCarPresenter::Setup(context, model, palette, mass, newId, freezeAmount);
    SetActiveAllSensors(false);
}

void ComplexCarPresenter::DeInit()
{
    PhysicsCarPresenter::DeInit();
    SetActiveAllSensors(false);
}

void ComplexCarPresenter::SetActiveAllSensors(bool active)
{
    for (const auto& sensor : {frontSensor, leftSensor, leftSideSensor, rightSensor, rightSideSensor})
        sensor->SetActiveSensor(active);
}
