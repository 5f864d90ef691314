#pragma once

#include "Bindero/Core/IBean.h"
#include "Common/FactManager/Facts.h"

// Tells what happened in the mission to all that want to know.
class IFactManager : public virtual IBean
{
public:
    virtual void SendEvent(const HitNPCContainer& data) = 0;
    virtual void SendEvent(const DeadNPCContainer& data) = 0;
    virtual void SendEvent(const TrafficManagerContainer& data) = 0;
    virtual void SendEvent(const VehicleDestroyedContainer& data) = 0;
    virtual void SendEvent(const KillPassengerContainer& data) = 0;
};
