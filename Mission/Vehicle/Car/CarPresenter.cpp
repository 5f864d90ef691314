#include "Mission/Vehicle/Car/CarPresenter.h"

#include "Mission/Vehicle/Car/CarModelHelper.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

void CarPresenter::Setup(BinderoContext& context, const SceneObject& model, const VehiclePalette& palette, float mass,
                         int newId, float freezeAmount)
{
    VehiclePresenter::Setup(context, model, palette, mass, newId, freezeAmount);
    carVehicleModelInstance = dynamic_cast<CarModelHelper*>(Model());
    if (!carVehicleModelInstance)
        throw std::invalid_argument("Presenter not compatible for this VehicleModel");
    carVehicleModelInstance->backLights.SetActivePart(false);
    carVehicleModelInstance->simpleBody->SetActive(!IsComplex());
    carVehicleModelInstance->complexBody->SetActive(IsComplex());
    carVehicleModelInstance->vehicle->SetupVehicle(IsComplex() ? Body() : nullptr);
}

void CarPresenter::DeInit()
{
    if (carVehicleModelInstance)
    {
        carVehicleModelInstance->vehicle->SetupVehicle(nullptr);
        carVehicleModelInstance->complexBody->SetActive(false); // other bodies take the model as it is
        carVehicleModelInstance->simpleBody->SetActive(true);
    }
    carVehicleModelInstance = nullptr;
    VehiclePresenter::DeInit();
}

CarVehicleParent* CarPresenter::GetCarVehicle() const
{
    return carVehicleModelInstance ? carVehicleModelInstance->vehicle.Get() : nullptr;
}

VehiclePart* CarPresenter::GetBackLights() const
{
    return carVehicleModelInstance ? &carVehicleModelInstance->backLights : nullptr;
}

SceneObject* CarPresenter::GetWayPointSensorTransform() const
{
    return carVehicleModelInstance ? carVehicleModelInstance->wayPointDetector.Get() : nullptr;
}
