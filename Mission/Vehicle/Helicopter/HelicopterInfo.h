#pragma once

#include "Mission/Vehicle/VehicleInfo.h"

class HelicopterInfo final : public VehicleInfo
{
public:
    void Describe(Fields& fields) override;

    std::string bladeSound;
};
