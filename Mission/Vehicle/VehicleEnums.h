#pragma once

#include "Engine/Data/NamedEnum.h"

NAMED_ENUM(VehiclePrototype, Car = 0, Moto = 1, Tank = 2, Heli = 3, Aircraft = 4, Bicycle = 5)

// The seats of a vehicle, by their index.
NAMED_ENUM(SitPosition, Driver = 0, FirstPassenger = 1)
