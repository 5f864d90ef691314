#pragma once

#include "Mission/Vehicle/VehicleStatus.h"

class HelicopterStatus final : public VehicleStatus
{
public:
    void SaveData(const IVehiclePresenter& view) override;
    void RestoreData(IVehiclePresenter& view) const override;

    // Saved
    std::vector<Quaternion> bigBladeAngle;
    std::vector<Quaternion> smallBladeAngle;
    float engineForce = 0.0f;
};
