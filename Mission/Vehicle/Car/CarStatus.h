#pragma once

#include "Mission/Vehicle/VehicleStatus.h"

// A car, motorbike or bicycle.
class CarStatus : public VehicleStatus
{
public:
    Vector3 lastTrafficNodePosition; // the point of the road that it was on its way to in traffic
};
