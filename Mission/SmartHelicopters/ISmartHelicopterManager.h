#pragma once

#include "Mission/Vehicle/IVehicleManager.h"

// The helicopters of the police.
class ISmartHelicopterManager : public virtual IVehicleManager
{
};
