#pragma once

#include "Mission/Vehicle/Car/CarInfo.h"

class TankInfo final : public CarInfo
{
};
