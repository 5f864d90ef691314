#pragma once

#include "Common/FactManager/Facts.h"
#include "Engine/Objects/Ref.h"

// Every bean that is one is called for every fact.
class IFactReceiver : public virtual Tracked
{
public:
    virtual void ReceiveEvent(const HitNPCContainer&) {}
    virtual void ReceiveEvent(const DeadNPCContainer&) {}
    virtual void ReceiveEvent(const TrafficManagerContainer&) {}
    virtual void ReceiveEvent(const VehicleDestroyedContainer&) {}
    virtual void ReceiveEvent(const KillPassengerContainer&) {}
};
