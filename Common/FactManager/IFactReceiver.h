#pragma once

#include "Common/FactManager/Facts.h"

// Every bean that is one is called for every fact.
class IFactReceiver
{
public:
    virtual ~IFactReceiver() = default;

    virtual void ReceiveEvent(const HitNPCContainer&) {}
    virtual void ReceiveEvent(const DeadNPCContainer&) {}
    virtual void ReceiveEvent(const TrafficManagerContainer&) {}
    virtual void ReceiveEvent(const VehicleDestroyedContainer&) {}
    virtual void ReceiveEvent(const KillPassengerContainer&) {}
};
