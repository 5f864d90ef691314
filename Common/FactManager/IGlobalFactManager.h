#pragma once

#include "Common/FactManager/IFactManager.h"
#include "Common/FactManager/IFactReceiver.h"

#include <span>

// Passes each fact on to every receiver of the global context and of the missions that are loaded.
class IGlobalFactManager : public virtual IBean
{
public:
    // Told by each mission at its start. Receivers that are known already stay where they are.
    virtual void AddReceivers(IFactManager* manager, std::span<IFactReceiver* const> newReceivers) = 0;

    virtual void SendEvent(const HitNPCContainer& data) = 0;
    virtual void SendEvent(const DeadNPCContainer& data) = 0;
    virtual void SendEvent(const TrafficManagerContainer& data) = 0;
    virtual void SendEvent(const VehicleDestroyedContainer& data) = 0;
    virtual void SendEvent(const KillPassengerContainer& data) = 0;

    // Missions that are loaded.
    virtual int GetManagersCount() = 0;
};
