/*
 * Takes the facts of a mission and passes them unchanged to the global manager, which calls the
 * receivers. The receivers injected here are only registered there; this class never calls them
 * itself.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/FactManager/IGlobalFactManager.h"

// Where a mission tells its facts.
class FactManager final : public Component, public IFactManager, public IPostResolved
{
public:
    using PostResolveDependency = Types<IGlobalFactManager>;

    // Has to run before the first fact is sent, or receivers that are not yet registered miss it.
    void PostResolved() override;

    void SendEvent(const HitNPCContainer& data) override { globalFactManager->SendEvent(data); }
    void SendEvent(const DeadNPCContainer& data) override { globalFactManager->SendEvent(data); }
    void SendEvent(const TrafficManagerContainer& data) override { globalFactManager->SendEvent(data); }
    void SendEvent(const VehicleDestroyedContainer& data) override { globalFactManager->SendEvent(data); }
    void SendEvent(const KillPassengerContainer& data) override { globalFactManager->SendEvent(data); }

private:
    Inject<IGlobalFactManager> globalFactManager;
    InjectAll<IFactReceiver> receivers; // the mission's and the global ones
};
