/*
 * Vehicle data with the engine sound that AircraftPlayerActor starts when it takes the aircraft.
 */
#pragma once

#include "Mission/Vehicle/VehicleInfo.h"

class AircraftInfo final : public VehicleInfo
{
public:
    void Describe(Fields& fields) override;

    std::string engineSound;
};
