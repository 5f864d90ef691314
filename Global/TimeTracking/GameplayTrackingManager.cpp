#include "Global/TimeTracking/GameplayTrackingManager.h"

#include "Engine/Maths/Scalar.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Mission/Actor/IPlayerActor.h"

#include <algorithm>
#include <array>
#include <stdexcept>

static const ComponentClass<GameplayTrackingManager> componentClass{"GameplayTrackingManager", Singleton};

namespace
{
constexpr float FirstCheckDelay = 20.0f;
constexpr float SlowUpdateDeltaTime = 20.0f;
constexpr int64_t MinimumTrackingUpdateTime = 20;

constexpr const char* TotalPlayTimeKey = "TotalPlayTime";
constexpr const char* ActorsTracksKey = "ActorsTracks";
constexpr const char* GameplayHoursLastValue = "GameplayHoursLastValue";

struct TimeEvent
{
    AnalyticsEventType eventType;
    int timeCutoff; // seconds
};
constexpr std::array TimeCutoffs{
    TimeEvent{AnalyticsEventType::TimeInGame1m, 60},     TimeEvent{AnalyticsEventType::TimeInGame2m, 120},
    TimeEvent{AnalyticsEventType::TimeInGame3m, 180},    TimeEvent{AnalyticsEventType::TimeInGame5m, 300},
    TimeEvent{AnalyticsEventType::TimeInGame10m, 600},   TimeEvent{AnalyticsEventType::TimeInGame15m, 900},
    TimeEvent{AnalyticsEventType::TimeInGame30m, 1800},  TimeEvent{AnalyticsEventType::TimeInGame1h, 3600},
    TimeEvent{AnalyticsEventType::TimeInGame2h, 7200},   TimeEvent{AnalyticsEventType::TimeInGame8h, 28800},
    TimeEvent{AnalyticsEventType::TimeInGame24h, 86400}, TimeEvent{AnalyticsEventType::TimeInGame48h, 172800}};

// Modes of the player whose time is reported, by their class.
const std::map<std::string, std::string, std::less<>> ActorParamNames{{"DefaultPlayerActor", "DefaultTime"},
                                                                      {"CarPlayerActor", "CarTime"},
                                                                      {"RagdollPlayerActor", "RagdollTime"},
                                                                      {"SwimmingPlayerActor", "SwimTime"},
                                                                      {"TankPlayerActor", "TankTime"},
                                                                      {"FreeFallPlayerActor", "FreeFallTime"},
                                                                      {"HelicopterPlayerActor", "HelicopterTime"}};
}

void GameplayTrackingManager::ActorTrack::Describe(Fields& fields)
{
    fields("ActorParam", actorParam)("Time", time);
}

void GameplayTrackingManager::PostResolved()
{
    loadSceneManager->AddListener<LoadSceneEvent>(this, &GameplayTrackingManager::OnSceneLoaded,
                                                  EventContextType::Global);
    totalPlayTime = preferenceManager->LoadValue(TotalPlayTimeKey, 0);
    if (!preferenceManager->HasValue(GameplayHoursLastValue))
    {
        dravonProfileAnalyticsManager->ReportUserProfileAttribute(ProfileAttributeNames::GameplayHours, 0.0);
        preferenceManager->SaveValue(GameplayHoursLastValue, 0);
    }
}

void GameplayTrackingManager::OnSceneLoaded(const SceneEventParametrs& parameters)
{
    if (tracking || parameters.sceneContainer->sceneType != SceneType::Mission ||
        gameModeManager->CurrentGameMode() == GameModeType::Tutorial)
        return;
    ActorTracks defaultTracks;
    for (const auto& [type, name] : ActorParamNames)
        defaultTracks[name] = {name, 0};
    actorTracks = preferenceManager->LoadValue(ActorsTracksKey, defaultTracks);

    const int64_t statusTime =
        std::max(MinimumTrackingUpdateTime,
                 remoteConfigManager->GetLongValue(RemoteConfigParameterName::GameplayStatusUpdateTime));
    const auto nextEvent = std::ranges::upper_bound(TimeCutoffs, totalPlayTime, {}, &TimeEvent::timeCutoff);
    trackingEntityProcessor.Init(*preferenceManager);
    tracking.emplace(Tracking{
        .slowUpdateProc{{this, &GameplayTrackingManager::Store}, SlowUpdateDeltaTime, true},
        .sendStatusUpdateProc{{this, &GameplayTrackingManager::SendStatus}, static_cast<float>(statusTime), true},
        .timeEventIndex = static_cast<size_t>(nextEvent - TimeCutoffs.begin()),
        .gameplayStartTimer = FirstCheckDelay});
}

void GameplayTrackingManager::ActiveActor(const IPlayerActor* actor)
{
    const auto* component = dynamic_cast<const Component*>(actor);
    if (!tracking || !component || &component->Class() == tracking->currentActorType)
        return;
    tracking->currentActorType = &component->Class();
    const auto name = ActorParamNames.find(component->Class().Name());
    tracking->currentActorTrack = nullptr;
    if (name == ActorParamNames.end())
        return;
    tracking->currentActorTrack = &actorTracks[name->second];
    tracking->currentActorTrack->actorParam = name->second;
}

void GameplayTrackingManager::PhysicsStep()
{
    if (!tracking)
        return;
    if (tracking->timeEventIndex < TimeCutoffs.size() &&
        TimeCutoffs[tracking->timeEventIndex].timeCutoff < totalPlayTime)
    {
        const AnalyticsEventType event = TimeCutoffs[tracking->timeEventIndex++].eventType;
        Store();
        analyticsManager->SendEvent(event);
    }
    if (tracking->gameplayStartTimer < 0.0f && !tracking->event20SecSent)
    {
        tracking->event20SecSent = true;
        analyticsManager->SendEvent(AnalyticsEventType::TimeInGame20s);
    }
    if (tracking->oneSecondTimer < 0.0f)
        CountSecond();
    tracking->slowUpdateProc.ProceedOnFixedUpdate();
    tracking->sendStatusUpdateProc.ProceedOnFixedUpdate();
    if (!tracking->event20SecSent)
        tracking->gameplayStartTimer -= Time::Delta();
    tracking->oneSecondTimer -= Time::Delta();
}

void GameplayTrackingManager::CountSecond()
{
    tracking->oneSecondTimer += 1.0f;
    if (tracking->currentActorTrack)
        ++tracking->currentActorTrack->time;
    ++totalPlayTime;
    ReportGameplayHours();
}

void GameplayTrackingManager::ReportGameplayHours()
{
    const int hours = totalPlayTime / 3600 % 24;
    if (preferenceManager->LoadValue(GameplayHoursLastValue, -1) >= hours)
        return;
    dravonProfileAnalyticsManager->ReportUserProfileAttribute(ProfileAttributeNames::GameplayHours, double(hours));
    preferenceManager->SaveValue(GameplayHoursLastValue, hours);
}

void GameplayTrackingManager::Store()
{
    preferenceManager->SaveValue(TotalPlayTimeKey, totalPlayTime);
    preferenceManager->SaveValue(ActorsTracksKey, actorTracks);
}

void GameplayTrackingManager::SendEvent(AnalyticsEventType type, std::string_view eventValue,
                                        const AnalyticsParameters& parameters)
{
    preferenceManager->SaveValue(TotalPlayTimeKey, totalPlayTime);
    AnalyticsParameters timed = TimeParameters();
    for (const auto& [name, value] : parameters)
    {
        if (std::ranges::count(timed, name, &AnalyticsParameters::value_type::first) > 0)
            throw std::invalid_argument("An event has two parameters " + name);
        timed.emplace_back(name, value);
    }
    analyticsManager->SendEventParams(type, eventValue, timed);
}

void GameplayTrackingManager::SendStatus()
{
    Store();
    AnalyticsParameters parameters = TimeParameters();
    parameters.emplace_back("posX", static_cast<float>(RoundHalfToEven(lastPlayerPosition.x)));
    parameters.emplace_back("posZ", static_cast<float>(RoundHalfToEven(lastPlayerPosition.z)));
    for (const auto& [name, track] : actorTracks)
        parameters.emplace_back(track.actorParam, track.time);
    analyticsManager->SendEventParams(AnalyticsEventType::GamePlayStatus, parameters);
    if (totalPlayTime <= 0)
        return;

    if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableCurrentTracking))
    {
        SendCounters(AnalyticsEventType::TrackingCommon, TrackingType::None, false);
        SendCounters(AnalyticsEventType::TrackingKill, TrackingType::KillDestroy, false);
        SendCounters(AnalyticsEventType::TrackingSpend, TrackingType::ItemSpend, false);
        SendCounters(AnalyticsEventType::TrackingAds, TrackingType::Ads, false);
    }
    if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableTotalTracking))
    {
        SendCounters(AnalyticsEventType::TrackingCommonTotal, TrackingType::None, true);
        SendCounters(AnalyticsEventType::TrackingKillTotal, TrackingType::KillDestroy, true);
        SendCounters(AnalyticsEventType::TrackingSpendTotal, TrackingType::ItemSpend, true);
        SendCounters(AnalyticsEventType::TrackingAdsTotal, TrackingType::Ads, true);
    }
    trackingEntityProcessor.SaveAndRenew();
}

void GameplayTrackingManager::SendCounters(AnalyticsEventType event, TrackingType type, bool isTotal)
{
    AnalyticsParameters parameters = TimeParameters();
    trackingEntityProcessor.Fill(parameters, type, isTotal);
    if (parameters.size() > 1)
        analyticsManager->SendEventParams(event, parameters);
}
