#pragma once

#include "Bindero/Core/Mocks.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"

// Counts nothing.
class QuietTracking : public IGameplayTrackingManager
{
public:
    void PostResolved() override {}
    void ActiveActor(const IPlayerActor*) override {}
    void PlayerPosition(const Vector3&) override {}
    void TrackEvent(TrackingId, int) override {}
    std::chrono::seconds GetTotalPlayTime() const override { return {}; }
};
inline const MockClass<IGameplayTrackingManager, QuietTracking> quietTracking;
