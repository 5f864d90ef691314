#pragma once

#include "Common/SpatialBounds/SpatialBounds.h"
#include "Mission/SectorManager/SectorHelper.h"

// A volume that the camera may not enter. It turns and moves with its object.
class CameraBounds final : public SpatialBounds
{
};

class CameraBoundsHelper final : public SectorHelper<CameraBounds>
{
};
