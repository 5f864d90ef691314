#pragma once

#include "Bindero/Core/IBean.h"

#include <string_view>

class VehicleInfo;

// Drops vehicles near the player.
class IVehicleDeliveryManager : public virtual IBean
{
public:
    virtual bool IsCanOderVehicle() const = 0;
    virtual void OrderVehicle(std::string_view vehicleName) = 0;
    virtual void OrderVehicle(const VehicleInfo& vehicleInfo) = 0;
};
