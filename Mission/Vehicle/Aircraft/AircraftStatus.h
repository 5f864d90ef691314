/*
 * Extends a vehicle's record by the engine force, so that it survives a change of body.
 */
#pragma once

#include "Mission/Vehicle/VehicleStatus.h"

class AircraftStatus final : public VehicleStatus
{
public:
    void SaveData(const IVehiclePresenter& view) override;
    void RestoreData(IVehiclePresenter& view) const override;

    float engineForce = 0.0f; // saved
};
