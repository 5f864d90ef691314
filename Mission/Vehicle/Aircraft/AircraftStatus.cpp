/*
 * Carries the engine force from one body of an aircraft to the next, along with the state that all
 * vehicles save.
 */
#include "Mission/Vehicle/Aircraft/AircraftStatus.h"

#include "Mission/Vehicle/Aircraft/IAircraftPresenter.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"

void AircraftStatus::SaveData(const IVehiclePresenter& view)
{
    VehicleStatus::SaveData(view);
    // The cast skips views of other kinds. An aircraft must have its model here, since its flight
    // model is used untested.
    if (const auto* aircraft = dynamic_cast<const IAircraftPresenter*>(&view))
        engineForce = aircraft->GetAircraftVehicle()->engineForce;
}

void AircraftStatus::RestoreData(IVehiclePresenter& view) const
{
    VehicleStatus::RestoreData(view);
    // A const view is enough, because its const getter returns a flight model that can be changed.
    if (const auto* aircraft = dynamic_cast<const IAircraftPresenter*>(&view))
        aircraft->GetAircraftVehicle()->engineForce = engineForce;
}
