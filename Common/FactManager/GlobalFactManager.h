/*
 * Holds the receivers of the global context and of the missions, and gives every kind of fact the
 * same path through one template. Missions register at their start and never sign off, as the
 * lists hold references that notice when their target is gone.
 */
#pragma once

#include "Common/FactManager/IGlobalFactManager.h"
#include "Engine/Objects/ComponentClass.h"

#include <vector>

class GlobalFactManager final : public Component, public IGlobalFactManager
{
public:
    void AddReceivers(IFactManager* manager, std::span<IFactReceiver* const> newReceivers) override;

    void SendEvent(const HitNPCContainer& data) override { Send(data); }
    void SendEvent(const DeadNPCContainer& data) override { Send(data); }
    void SendEvent(const TrafficManagerContainer& data) override { Send(data); }
    void SendEvent(const VehicleDestroyedContainer& data) override { Send(data); }
    void SendEvent(const KillPassengerContainer& data) override { Send(data); }

    int GetManagersCount() override;

private:
    template <class Fact>
    void Send(const Fact& data);

    // Both read as none once their mission is gone.
    std::vector<Ref<IFactManager>> factManagersList;
    // Receivers are called in the order in which they were added.
    std::vector<Ref<IFactReceiver>> receiversList;
};
