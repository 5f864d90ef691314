#pragma once

#include "Engine/Data/Fields.h"

// The paint of a vehicle.
struct VehiclePalette
{
    Colour colorRedChannel;
    Colour colorGreenChannel;

    void Describe(Fields& fields)
    {
        fields("colorRedChannel", colorRedChannel)("colorGreenChannel", colorGreenChannel);
    }
};
