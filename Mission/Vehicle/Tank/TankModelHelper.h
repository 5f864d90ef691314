#pragma once

#include "Mission/Vehicle/Car/CarModelHelper.h"

class TankModelHelper final : public CarModelHelper
{
};
