#pragma once

#include "Bindero/Core/Inject.h"
#include "Common/SlowUpdate/SlowUpdateProc.h"
#include "Engine/Objects/Component.h"
#include "Global/Analytics/IAnalyticsManager.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/TimeTracking/ITimedAnalyticManager.h"
#include "Global/TimeTracking/TrackingEntityProcessor.h"

#include <map>
#include <optional>

// Counts from the first mission on that isn't the tutorial.
class GameplayTrackingManager final : public Component, public IGameplayTrackingManager, public ITimedAnalyticManager
{
public:
    using PostResolveDependency = Types<ILoadSceneManager, IPreferenceManager>;

    // How long the player was in one mode.
    struct ActorTrack
    {
        std::string actorParam;
        int time = 0; // seconds

        void Describe(Fields& fields);
    };

    void PostResolved() override;
    void ActiveActor(const IPlayerActor* actor) override;
    void PlayerPosition(const Vector3& position) override { lastPlayerPosition = position; }
    void TrackEvent(TrackingId id, int eventCount) override { trackingEntityProcessor.Increment(id, eventCount); }
    std::chrono::seconds GetTotalPlayTime() const override { return std::chrono::seconds(totalPlayTime); }

    void SendEvent(AnalyticsEventType type, std::string_view eventValue,
                   const AnalyticsParameters& parameters) override;

    void PhysicsStep() override;

private:
    using ActorTracks = std::map<std::string, ActorTrack>;

    // What begins with the first mission.
    struct Tracking
    {
        SlowUpdateProc slowUpdateProc;
        SlowUpdateProc sendStatusUpdateProc;
        size_t timeEventIndex = 0; // the next one to send
        float gameplayStartTimer = 0.0f;
        float oneSecondTimer = 1.0f;
        bool event20SecSent = false;
        ActorTrack* currentActorTrack = nullptr;
        const ComponentClassInfo* currentActorType = nullptr;
    };

    void OnSceneLoaded(const SceneEventParametrs& parameters);
    void CountSecond();
    void ReportGameplayHours();
    void Store();
    void SendStatus();
    void SendCounters(AnalyticsEventType event, TrackingType type, bool isTotal);
    AnalyticsParameters TimeParameters() const { return {{"time", totalPlayTime}}; }

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IDravonProfileAnalyticsManager> dravonProfileAnalyticsManager;

    std::optional<Tracking> tracking;
    TrackingEntityProcessor trackingEntityProcessor;
    ActorTracks actorTracks;
    int totalPlayTime = -1; // seconds
    Vector3 lastPlayerPosition;
};
