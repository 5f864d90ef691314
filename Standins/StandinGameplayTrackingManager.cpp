#include "Engine/Objects/ComponentClass.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"

// Counts nothing.
class StandinGameplayTrackingManager final : public Component, public IGameplayTrackingManager
{
public:
    void PostResolved() override {}
    void ActiveActor(const IPlayerActor*) override {}
    void PlayerPosition(const Vector3&) override {}
    void TrackEvent(TrackingId, int) override {}
    std::chrono::seconds GetTotalPlayTime() const override { return {}; }
};
static const ComponentClass<StandinGameplayTrackingManager> componentClass{"GameplayTrackingManager", Singleton};
