#include "Mission/Player/PlayerLife.h"

#include "Engine/Objects/Scene.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Engine/World.h"
#include "Global/Ads/IAdsManager.h"
#include "Global/Gambles/WheelOfFortune/IGameWheelOfFortuneManager.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/RemoteConfig/IRemoteConfigManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/CommonGameUI/ICommonGameView.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"

#include <fmt/format.h>

#include <stdexcept>

PlayerLife::PlayerLife() = default;

void PlayerLife::Settings::Describe(Fields& fields)
{
    fields("defaultSpawnPlace", defaultSpawnPlace)("resurrectTime", resurrectTime);
}

void PlayerLife::Prepare()
{
    respawnContext.emplace(*policeManager, *playerManager);
    timeScaleManager->Pause(*this);
}

void PlayerLife::Arrive(const SceneEventParametrs& location)
{
    const auto* placesHelper = location.scene->FindComponent<MapPlacesHelper>();
    const auto isStart = [&](const MapPlace& place)
    { return place.placeType == settings.defaultSpawnPlace && place.placePoint; };
    if (!placesHelper || std::ranges::none_of(placesHelper->places, isStart))
        World::Quit(); // with the error below: he has nowhere to be
    if (!placesHelper)
        throw std::runtime_error(
            fmt::format("Not found places helper for location scene '{}'", location.sceneContainer->sceneName));
    SceneObject& defaultPoint = placesHelper->GetMapPlacePoint(settings.defaultSpawnPlace);
    respawnContext->Init(*placesHelper, defaultPoint);
    if (const std::optional<ArrivalPoint>& arrival = gameModeManager->GetArrivalPoint())
        PutBodyAt(arrival->position, arrival->rotation);
    else
        PutBodyAt(defaultPoint.Position(), defaultPoint.Rotation());
    gameplayTrackingManager->PlayerPosition(playerManager->GetPlayerPosition()); // reported before the next frame
    loadingUIController->CloseLoading();
    timeScaleManager->Resume(*this);
}

void PlayerLife::Die()
{
    gameplayTrackingManager->TrackEvent(TrackingId::PlayerDied, 1);
    soundManager->Play("Player/Death", 1.0f);
    isDead = true;
    dieTime = Time::Now();
    currentActorProcessor->PlayerDie();
    questManager->GetActionReceiver().PlayerWasDie();
    commonGameView->Hide(*this);
    youDiedView->Open();
    soundManager->SetPause(*this, true);
    timeScaleManager->ReduceTimeScale(*this);
}

bool PlayerLife::IsTimeToComeBack() const
{
    return isDead && Time::Now() - dieTime > settings.resurrectTime;
}

void PlayerLife::ComeBack()
{
    if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableFSAfterDeath) &&
        adsManager->IsInterstitialReady())
        adsManager->ShowInterstitial();
    isDead = false;
    currentActorProcessor->PlayerResurrect();

    if (Rigidbody* body = playerManager->GetCurrentPlayerPresenter().GetRigidbody())
        body->SetVelocity({});
    const SceneObject& point = RespawnPoint();
    PutBodyAt(point.Position(), point.Rotation());

    timeScaleManager->Resume(*this);
    youDiedView->Close();
    commonGameView->Unhide(*this);
    soundManager->SetPause(*this, false);
    battlefieldManager->ResetAllBattlefields();
    npcManager->RemoveAllNotQuestActorNPC();
    questManager->GetActionReceiver().PlayerResurrect();
    gameWheelOfFortuneManager->AddExtraTimeIfNeeded();
}

// The mode may not care to move the player, but has to know of it.
void PlayerLife::PutBodyAt(const Vector3& position, const Quaternion& rotation)
{
    if (!playerManager->TeleportPlayer(position, rotation, true))
        playerManager->GetPlayerTransform().SetPose(position, rotation);
}
