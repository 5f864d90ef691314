#pragma once

#include "Engine/Objects/Ref.h"
#include "Mission/Vehicle/VehicleEnums.h"

class TransportNPCPresenter;

// Somebody in a vehicle.
struct SitNPC
{
    SitPosition sitPosition;
    Ref<TransportNPCPresenter> transportNpcPresenter;
};
