#pragma once

#include "Mission/Common/BaseSource.h"

// The volume about a vehicle in which one can do something with it.
class VehicleSource final : public BaseSource
{
public:
    SourceOwnerType GetSourceOwnerType() const override { return SourceOwnerType::Vehicle; }
};
