#pragma once

#include "Mission/Vehicle/Car/CarStatus.h"

class TankStatus final : public CarStatus
{
};
